namespace Pebblewick.Engine;

/// <summary>A drawn character of a label and its corners in the space of the label.</summary>
public struct CharacterPlace
{
    /// <summary>The character's place in the text, without the tags.</summary>
    public int Character;

    public Vector2 BottomLeft, TopLeft, TopRight, BottomRight;
}

/// <summary>Moves the corners of characters before a label draws them.</summary>
public delegate void CharacterBender(Span<CharacterPlace> characters);
