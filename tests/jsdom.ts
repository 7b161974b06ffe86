// jsdom lacks this function, which the client calls while its modules load.
Performance.prototype.getEntriesByType ??= () => []
