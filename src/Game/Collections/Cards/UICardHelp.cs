/*
 * Leads through the help pages by scrolling a Pager one page further at each tap. Taps on a page
 * and on the mask both end in OnBackKey, which asks the Pager for its selected page, so no page
 * number is kept here.
 */
namespace Pebblewick;

/// <summary>How cards are collected, on three pages. A tap turns to the next one, and closes the last.</summary>
public sealed class UICardHelp : UIWindow
{
    const int PageCount = 3;
    const float TurnSeconds = .3f;

    [Child("PageListView")] readonly UIList<Page> m_scrollView = null!;

    protected override void OnPreShow() => m_scrollView.View.Fill(PageCount);

    [Click("m_buttonMask")]
    protected override void OnBackKey()
    {
        int page = ((Pager)m_scrollView.View).Selected;
        // Pages count from 0: 0 and 1 scroll on, 2 closes.
        if (page < PageCount - 1)
            m_scrollView.View.ScrollTo(page + 1, TurnSeconds);
        else
            OnClickClose();
    }

    [Click("m_buttonClose")]
    static void OnClickClose() => Windows.ClosePop();

    sealed class Page : UIPart<UICardHelp>, IListCell
    {
        [Child("Picture")] readonly Image m_picture = null!;
        [Child("Text")] readonly Label m_text = null!;

        public void Refresh(int index)
        {
            m_picture.SetSprite(index switch
            {
                0 => "card_package_2",
                1 => "star_big",
                _ => "c_gift_1",
            });
            // The texts count from 1, so page 0 takes UICardHelp_1.
            m_text.Text = LocalizationManager.GetLocalizationStr($"UICardHelp_{index + 1}");
        }

        [Click(".")]
        void OnClick() => Window.OnBackKey();
    }
}
