/*
 * Grades each line passed to IPlatform.Log, rising from Info to Error.
 */
namespace Pebblewick.Engine;

public enum LogLevel { Info, Warning, Error }
