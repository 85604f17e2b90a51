namespace Pebblewick.Engine;

/// <summary>How an image shows only a part of itself.</summary>
public enum ImageFill { None, Horizontal, Vertical, Radial }
