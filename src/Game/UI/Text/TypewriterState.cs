/*
 * Tells how a typed text stands; Completed, being zero, is the initial state.
 */
namespace Pebblewick;

public enum TypewriterState { Completed, Outputting, Interrupted }
