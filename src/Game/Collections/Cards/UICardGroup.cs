/*
 * Shows the card groups as pages of a Pager and enlarges a card when it is tapped. m_index follows
 * the selected page, and when it changes or the window hides, the manager is told that the cards
 * of the page left were seen. A tap on an open card goes from its pocket to ShowCardItem, which
 * hides it there and flies m_showCard to the centre; HideCardItem plays the way back. m_selectCard
 * and m_isPlaying hold the state of this, and taps on cards, mask or back key are dropped during a
 * flight.
 */
namespace Pebblewick;

/// <summary>A page of the album for each group. A tap on a card brings it nearer, one beside the cards closes the album.</summary>
public sealed class UICardGroup : UIWindow
{
    const float TurnSeconds = .3f, DimSeconds = .3f, Dimming = .65f;

    [Child("GroupListView")] UIList<UICardGroupScrollCell> m_scrollView = null!;
    [Child("m_textPage")] Label m_textPage = null!;
    [Child("m_textStar")] Label m_textStar = null!;
    [Child("m_transCenter")] Transform m_transCenter = null!;
    [Child("m_buttonMask")] Image m_buttonMask = null!;
    [Child("m_panelCard")] CardView m_showCard = null!;

    /// <summary>The group on the open page; -1 while the album is closed.</summary>
    int m_index = -1;

    /// <summary>The card that was brought nearer.</summary>
    CardView? m_selectCard;

    /// <summary>
    /// True while the enlarged card flies in either direction. Only the end of the flight clears
    /// it, or the next opening of the window.
    /// </summary>
    bool m_isPlaying;

    static CardSeasonManager Manager => CardSeasonManager.Instance!;

    /// <summary>
    /// The list's view must be a Pager, or the cast throws.
    /// </summary>
    Pager Pages => (Pager)m_scrollView.View;

    /// <summary>The page at which it opens.</summary>
    public void SetIndex(int index) => m_index = index;

    protected override void OnCreate() => Pages.SelectedChanged = OnSelectionChanged;

    protected override void OnPreShow()
    {
        Manager.LoadPictures();
        // The window may have been hidden with a card enlarged or in flight, and hiding clears
        // neither field, so each opening starts from the resting state.
        m_buttonMask.SetActive(false);
        (m_selectCard, m_isPlaying) = (null, false);
        m_textStar.Text = $"{Manager.GetStarCount()}";
        // Keeps the page asked for by SetIndex, then sets m_index to -1, so that a selection
        // reported during Fill doesn't pass for leaving a page and mark its cards as seen. Without
        // a call of SetIndex before the first opening, -1 becomes page 0.
        int first = Math.Max(0, m_index);
        m_index = -1;
        Pages.Fill(Manager.GetCardGroups().Count, first);
        // Sets the index and the page number whether or not Fill has reported a selection. A
        // second call with the same index changes nothing.
        OnSelectionChanged(Pages.Selected);
    }

    protected override void OnPreHide()
    {
        // No turn of the page follows the last one looked at, so its cards are reported here.
        SetSeen();
        // ShowCardItem has switched this card off in its pocket. If the window goes before the
        // card has flown back, the pocket would stay empty.
        m_selectCard?.SetActive(true);
    }

    /// <summary>
    /// SetSeen works on m_index, so it must run before the new index is stored: turning from page 2
    /// to page 3 reports the group of page 2. The refresh comes before it, so the page just left is
    /// redrawn with its new marks still on.
    /// </summary>
    void OnSelectionChanged(int index)
    {
        if (m_index >= 0 && m_index != index)
        {
            m_scrollView.View.Refresh();   // the page that comes may have stood beside this one since it was left, with cards that are new no more
            SetSeen();
        }
        m_index = index;
        m_textPage.Text = $"{index + 1}/{Pages.Count}";
    }

    /// <summary>The player has looked at the new cards of the page.</summary>
    void SetSeen()
    {
        // Skips -1, when no page is open yet, and an index beyond the present list of groups.
        if (m_index >= 0 && m_index < Manager.GetCardGroups().Count)
            Manager.RefreshCardState(Manager.GetCardGroups()[m_index].groupId);
    }

    /// <summary>
    /// Adding Count - 1 steps back without a negative remainder: from page 0 of 5 it is (0 + 4) % 5
    /// = 4, the last page.
    /// </summary>
    [Click("m_buttonLeft")]
    void OnClickLeft() => Pages.ScrollTo((m_index + Pages.Count - 1) % Pages.Count, TurnSeconds);

    /// <summary>
    /// Wraps from the last page to the first: (4 + 1) % 5 = 0.
    /// </summary>
    [Click("m_buttonRight")]
    void OnClickRight() => Pages.ScrollTo((m_index + 1) % Pages.Count, TurnSeconds);

    [Click("m_buttonHelp")]
    static void OnClickHelp() => Windows.PopSub<UICardHelp>();

    [Click("m_buttonBox")]
    static void OnClickBox() => Windows.PopSub<UICardStar>();

    [Click("m_buttonCloseGroup")]
    protected override void OnBackKey()
    {
        if (m_isPlaying)
            return;
        // Goes back one step at a time: an enlarged card returns first, and only the next call
        // closes the window.
        if (m_selectCard != null)
            HideCardItem();
        else
            Windows.ClosePop();
    }

    void ShowCardItem(CardView card)
    {
        if (m_isPlaying || m_selectCard != null)
            return;
        (m_isPlaying, m_selectCard) = (true, card);
        card.SetActive(false);
        // Refresh also switches the enlarged card on, and looks up its state again, so it carries
        // the same badge and new mark as the archive gives at this moment.
        m_showCard.Refresh(card.Group!, card.Card!);
        m_buttonMask.SetActive(true);
        m_buttonMask.SetAlpha(0);
        Tween.Fade(m_buttonMask, Dimming, DimSeconds).Play();
        AgileManager.Mode2("UI_Card_Show", m_showCard.Object).MoveFromTo(card.Object.Transform.Position, m_transCenter.Position)
            .OnAllComplete(() => m_isPlaying = false).Play();
    }

    [Click("m_buttonMask")]
    void HideCardItem()
    {
        if (m_isPlaying || m_selectCard is not { } card)
            return;
        // m_selectCard stays set until the flight ends, so no other card can be enlarged
        // meanwhile. The callback uses the local card, which stays the same even if the field is
        // reset before.
        m_isPlaying = true;
        Tween.Fade(m_buttonMask, 0, DimSeconds).Play();
        AgileManager.Mode2("UI_Card_Hide", m_showCard.Object).MoveFromTo(m_transCenter.Position, card.Object.Transform.Position).OnAllComplete(() =>
        {
            m_buttonMask.SetActive(false);
            card.SetActive(true);
            (m_selectCard, m_isPlaying) = (null, false);
        }).Play();
    }

    /// <summary>A page with nine cards and what all of them bring.</summary>
    sealed class UICardGroupScrollCell : UIPart<UICardGroup>, IListCell
    {
        [Child("Head/m_imageIcon")] readonly Image m_imageIcon = null!;
        [Child("Title/m_textName")] readonly Label m_textName = null!;
        [Child("GroupProgress")] readonly Slider m_imageProgress = null!;
        [Child("m_textProcess")] readonly Label m_textProcess = null!;
        [Child("CardItem_{1..9}")] readonly UICardItem[] cardItems = null!;
        [Child("RewardItem_{1..3}")] readonly UIRewardItemModule[] m_rewardItems = null!;
        [Child("m_panelReward")] readonly SceneObject m_panelReward = null!;
        [Child("m_panelFinish")] readonly SceneObject m_panelFinish = null!;

        public void Refresh(int index)
        {
            CardSeasonConfig.CardGroup group = Manager.GetCardGroups()[index];
            Object.Name = $"GroupCell_{group.groupId}";
            m_imageIcon.SetSprite(CardSeasonManager.GetCardGroupIcon(group.groupName));
            m_textName.Text = CardSeasonManager.GetGroupName(group.groupName);
            // The cast keeps the division from being one of integers, which would give 0 until the
            // group is complete: 4 of 9 is about 0.44.
            int owned = Manager.GetCardCount(group.groupId), all = group.cards.Count;
            (m_imageProgress.Value, m_textProcess.Text) = (owned / (float)all, $"{owned}/{all}");
            m_panelFinish.SetActive(owned == all);
            m_panelReward.SetActive(owned < all);
            UIRewardItemModule.ShowRewards(m_rewardItems, group.rewards.mergeRewards);
            for (int i = 0; i < cardItems.Length; i++)
                cardItems[i].Refresh(group, i);
        }

        [Click(".")]
        void OnClick() => Window.OnBackKey();
    }

    /// <summary>A pocket for a card.</summary>
    sealed class UICardItem : UIPart<UICardGroup>
    {
        [Child("Card")] readonly CardView m_card = null!;

        public void Refresh(CardSeasonConfig.CardGroup group, int index)
        {
            // The page has nine pockets whatever the size of the group: with seven cards, pockets
            // 7 and 8 are hidden. The check below also keeps the index within the list.
            SetActive(index < group.cards.Count);
            if (index < group.cards.Count)
                m_card.Refresh(group, group.cards[index]);
        }

        [Click("m_button")]
        void OnClickCard()
        {
            if (m_card.IsLocked)
                Windows.Tip("UI_Card_Locked");
            else
                Window.ShowCardItem(m_card);
        }
    }
}
