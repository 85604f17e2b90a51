namespace Pebblewick;

/// <summary>What fingers do on the board.</summary>
partial class MergeLogic
{
    /// <summary>The cells are lit for a special item that is dragged.</summary>
    bool PlayingBoosterEffect { get; set; }

    /// <summary>The touch has left its place.</summary>
    bool Draged { get; set; }

    public void OnTouchBegin(Finger finger) => throw new NotImplementedException();
    public void OnTouchMove(Finger finger) => throw new NotImplementedException();
    public void OnTouchEnd(Finger finger) => throw new NotImplementedException();

    /// <summary>The cell at a point of the screen.</summary>
    public Position GetBlockByTouch(Vector2 screen) => throw new NotImplementedException();

    /// <summary>Whether the item would merge where the finger is.</summary>
    public bool CanMergeItem(MergeItem item, Finger finger) => throw new NotImplementedException();

    /// <summary>Feeds a material to a translator.</summary>
    public bool TranslateItem(MergeItem material, MergeItem translator, Position materialPos, Position translatorPos) => throw new NotImplementedException();
}
