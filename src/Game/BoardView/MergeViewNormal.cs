namespace Pebblewick;

/// <summary>The board on the screen. It shows nothing yet.</summary>
public sealed class MergeViewNormal : MergeView;
