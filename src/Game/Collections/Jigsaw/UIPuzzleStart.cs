/*
 * Calls LoadAlbum before the window shows and DropPictures once it has hidden, unless the jigsaw
 * screen is current by then.
 */
namespace Pebblewick;

/// <summary>Invites the player to the jigsaw, on the map and once a day.</summary>
public sealed class UIPuzzleStart : UIWindow
{
    [Child("m_imagePainting")] Image m_imagePainting = null!;

    static JigsawPuzzleManager Manager => JigsawPuzzleManager.Instance!;

    protected override void OnPreShow()
    {
        // Without a current puzzle nothing is loaded, and the image keeps the sprite it had.
        if (Manager.Current is not { } config)
            return;
        Manager.LoadAlbum();
        m_imagePainting.SetSprite(JigsawPuzzleManager.SmallSpriteOf(config));
    }

    protected override void OnHideOver()
    {
        if (GameScreens.Current != GameScreen.Jigsaw)
            Manager.DropPictures();
    }

    [Click("m_buttonPlay")]
    static void OnClickPlay()
    {
        // ClosePop names no window, so it comes before the puzzle window is shown.
        Windows.ClosePop();
        Windows.Show<UIJigsawPuzzle>();
    }

    [Click("m_buttonMask")]
    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
