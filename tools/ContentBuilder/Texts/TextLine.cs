namespace Pebblewick.ContentBuilder;

/// <summary>A text in a language, and where it stands.</summary>
public sealed record TextLine(string Key, string Text, ContentFile File, int Line);
