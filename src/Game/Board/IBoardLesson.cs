namespace Pebblewick;

/// <summary>
/// A step of a lesson as the boards see it: what the player may do now, and what they tell it that he has done. All that a step says
/// nothing about is allowed, and without a lesson everything is.
/// </summary>
public interface IBoardLesson
{
    /// <summary>Whether a touch counts that begins on a cell.</summary>
    /// <param name="item">What lies there, if anything.</param>
    bool LetsTouch(Position cell, MergeItem? item) => true;

    bool LetsDrag(Position cell) => true;

    /// <summary>Whether a touch may end there, which can be where it began. Otherwise the item goes back to its cell.</summary>
    /// <param name="isAtBag">The finger is at the button of the bag.</param>
    bool LetsDrop(Position from, Position to, bool isAtBag) => true;

    /// <summary>Whether anything comes of a touch that ends on a cell.</summary>
    bool LetsUse(Position cell) => true;

    /// <summary>The player shall hold a producer. In no other lesson does a held one go on by itself.</summary>
    bool TeachesHold => false;

    void OnTouched() { }
    void OnMerged() { }

    /// <summary>An item has gone into the bag.</summary>
    void OnBagged() { }

    /// <summary>A producer has given something for a tap.</summary>
    void OnProduced() { }

    /// <summary>The player has used an item with a second tap, even if nothing came of it.</summary>
    void OnUsed() { }

    /// <summary>A producer is held no more, or can't go on.</summary>
    void OnHeld() { }
}
