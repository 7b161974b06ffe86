// jsdom has no such entries, and the client looks at them while it loads.
Performance.prototype.getEntriesByType ??= () => []
