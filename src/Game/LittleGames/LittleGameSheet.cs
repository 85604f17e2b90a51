namespace Pebblewick;

/// <summary>
/// A window that shows all that one can collect in the game: how far the player is when it opens and when it ends, and all of it when nothing
/// is missing.
/// </summary>
public abstract class LittleGameSheet : LittleGameWindow<LittleGameSheet.Sheet>
{
    public sealed class Sheet : UIPart<LittleGameSheet>
    {
        [Child("Items")] readonly GridLayout m_strip = null!;
        [Child("Item_{1..10}")] readonly Cell[] m_items = null!;
        [Child] readonly Label? m_textCountdown = null;
        [Child("m_buttonOk/Text")] readonly Label m_textOk = null!;

        public void Show(IReadOnlyList<LittleGameCtrl.Collectable> all)
        {
            for (int i = 0; i < m_items.Length; i++)
            {
                m_items[i].SetActive(i < all.Count);
                if (i < all.Count)
                    m_items[i].Show(all[i], i + 1, hasArrow: all[i].Stars == null && i + 1 < all.Count && (i + 1) % m_strip.Columns != 0);
            }
        }

        public void ShowTime(string text) => m_textCountdown?.Text = text;
        public void ShowAnswer(string key) => m_textOk.Text = LocalizationManager.GetLocalizationStr(key);

        [Click("m_buttonOk")]
        void Confirm() => Window.OnClickOk();

        [Click("m_buttonMask"), Click("m_buttonClose")]
        void Close() => Window.OnBackKey();

        [Click("m_buttonHelp")]
        static void Help() => Windows.PopSub<UILittleGameHelp>();
    }

    /// <summary>Something that one can collect, with its number and the arrow to what follows from it.</summary>
    public sealed class Cell : CollectableCell
    {
        [Child] readonly Label m_textId = null!;
        [Child] readonly SceneObject m_imageArrow = null!;

        public void Show(LittleGameCtrl.Collectable item, int number, bool hasArrow)
        {
            Show(item);
            m_textId.Text = $"{number}";
            m_imageArrow.SetActive(hasArrow);
        }
    }

    /// <summary>What it shows, each grey until the player has it.</summary>
    protected virtual IReadOnlyList<LittleGameCtrl.Collectable> GetItems(LittleGameCtrl game) => game.GetCollectables();

    protected override void Refresh(LittleGameCtrl game)
    {
        Content!.Show(GetItems(game));
        Content.ShowTime(game.GetCountdownStr());
    }

    protected override void OnUpdate()
    {
        if (Game is { } game)
            Content?.ShowTime(game.GetCountdownStr());
    }

    protected virtual void OnClickOk() => OnBackKey();
    protected override void OnBackKey() => Windows.ClosePop();
}
