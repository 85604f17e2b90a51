using static Pebblewick.CardSeasonConfig;

namespace Pebblewick;

/// <summary>
/// Opens packages, one after another: a tap tears one open, its cards fly out one by one, and the next tap takes them into the album.
/// They are the player's before he sees them. Double ones become stars.
/// </summary>
public sealed class UICardPackage : UICardReveal
{
    const string ShowClip = "UI_CardPackage_Show", OpenClip = "UI_CardPackage_Open", ClaimClip = "UI_CardPackage_Claim", HideClip = "UI_CardPackage_Hide";

    /// <summary>Seconds between two cards, and before new ones leave when others become stars first.</summary>
    const float CardPause = .3f, NewPause = 1.5f;

    const float MostScale = 2.6f;

    /// <summary>Where the cards lie, from one to the next, and the room for all of them.</summary>
    static readonly Vector2 s_middle = new(0, -110), s_step = new(334, -420), s_room = new(1040, 1760), s_wideRoom = new(3520, 1760);

    [Child("m_textContinue")] SceneObject m_textContinue = null!;
    [Child("m_textOpen")] SceneObject m_textOpen = null!;
    [Child("m_textTip")] Label m_textTip = null!;
    [Child("m_panelPackage")] SceneObject m_panelPackage = null!;
    [Child("m_imagePackage{1..3}")] Image[] m_packageIcons = null!;
    [Child("m_panelFlyPosition")] SceneObject m_panelFlyPosition = null!;
    [Child("m_textStars")] Label m_textStars = null!;
    [Child("CardPosition_{1..9}")] UICardItem[] m_cardItems = null!;

    State m_state;

    /// <summary>Cards that are shown, and how many of them are still on their way.</summary>
    int m_count, m_flying;

    /// <summary>What one tap after another does.</summary>
    new enum State { Show, Open, Close }

    protected override void OnCreate()
    {
        base.OnCreate();
        ScreenAdaption.Instance.AddListener(PlaceCards);
    }

    protected override void OnDestroy()
    {
        ScreenAdaption.Instance.RemoveListener(PlaceCards);
        base.OnDestroy();
    }

    protected override void RefreshView()
    {
        int stars = Manager.GetStarCount();
        List<int> cards = Manager.OpenCardPackage(out CardPackage? package);
        m_textStars.Text = $"{stars}";
        m_textOpen.SetActive(package != null);
        m_textContinue.SetActive(package == null);
        m_panelFlyPosition.SetActive(false);
        m_panelPackage.SetActive(package != null);
        ShowCards(cards);
        // Who has all cards can't get the new one of which it tells.
        m_textTip.SetActive(package != null && (!package.property.HasFlag(PackageProperty.IncludeNewCard) || m_cardItems.Take(m_count).Any(static card => card.IsNew)));
        if (package == null)
        {
            GameDebug.Log(nameof(UICardPackage), "未找到需要打开的卡包");
            (m_state, m_isPlaying) = (State.Close, false);
            return;
        }
        m_textTip.Text = CardSeasonManager.GetCardPackageTip(package);
        for (int i = 0; i < m_packageIcons.Length; i++)
            m_packageIcons[i].SetSprite($"anim_package{package.packageId}_{i + 1}");
        (m_state, m_isPlaying) = (State.Show, true);
        GameAudioManager.PlaySound("sound_packagepop");
        m_animation.Play(ShowClip, () => m_isPlaying = false);
    }

    /// <summary>More than there is room for are in the album all the same.</summary>
    void ShowCards(List<int> cards)
    {
        m_count = Math.Min(cards.Count, m_cardItems.Length);
        for (int i = 0; i < m_cardItems.Length; i++)
        {
            m_cardItems[i].SetActive(i < m_count);
            if (i < m_count)
                m_cardItems[i].Refresh(cards[i]);
        }
        PlaceCards();
    }

    /// <summary>Puts them to where they will fly, in those rows in which they are largest.</summary>
    void PlaceCards()
    {
        Vector2 room = ScreenAdaption.Instance.IsWide ? s_wideRoom : s_room;
        int perRow = 1, rows = 1;
        float scale = 0;
        for (int columns = 1; columns <= m_count; columns++)
        {
            int lines = (m_count + columns - 1) / columns;
            float size = Math.Min(MostScale, Math.Min(room.X / (columns * s_step.X), room.Y / (lines * -s_step.Y)));
            if (size > scale)
                (perRow, rows, scale) = (columns, lines, size);
        }
        for (int i = 0; i < m_count; i++)
        {
            int row = i / perRow, inRow = Math.Min(perRow, m_count - row * perRow);
            RectTransform place = m_cardItems[i].Object.Rect;
            place.AnchoredPosition = s_middle + scale * s_step * new Vector2(i % perRow - (inRow - 1) / 2f, row - (rows - 1) / 2f);
            place.LocalScale = new(scale);
        }
    }

    [Click("m_buttonMask")]
    protected override void OnBackKey()
    {
        if (m_isPlaying)
            return;
        switch (m_state)
        {
            case State.Show: PlayOpenPackage(); break;
            case State.Open: PlayClaimCards(); break;
            default:
                GoOn();
                break;
        }
    }

    void PlayOpenPackage()
    {
        (m_state, m_isPlaying, m_flying) = (State.Open, true, m_count);
        m_textOpen.SetActive(false);
        m_textTip.SetActive(false);
        GameAudioManager.PlaySound("sound_card_open");
        m_animation.Play(OpenClip, () =>
        {
            if (!Activite)   // it went with its map
                return;
            for (int i = 0; i < m_count; i++)
                m_cardItems[i].PlayCard(m_panelPackage.Transform.Position, i * CardPause, OnCardCame);
        });
    }

    void OnCardCame()
    {
        if (--m_flying > 0)
            return;
        m_isPlaying = false;
        m_textContinue.SetActive(true);
        GameAudioManager.PlaySound("sound_show_reward");
        m_animation.Play(HideClip);
    }

    void PlayClaimCards()
    {
        (m_state, m_isPlaying, m_flying) = (State.Close, true, m_count);
        m_textContinue.SetActive(false);
        bool anyDouble = m_cardItems.Take(m_count).Any(static card => !card.IsNew);
        m_panelFlyPosition.SetActive(anyDouble);
        if (anyDouble)
            m_animation.Play(ClaimClip);
        for (int i = 0; i < m_count; i++)
            m_cardItems[i].PlayClaim(m_panelFlyPosition, anyDouble ? NewPause : 0, OnCardGone);
    }

    void OnCardGone()
    {
        m_textStars.Text = $"{Manager.GetStarCount()}";
        if (--m_flying > 0)
            return;
        m_isPlaying = false;
        if (Activite)
            OnBackKey();
    }

    /// <summary>The place of a card, on which it lands.</summary>
    sealed class UICardItem : UIPart
    {
        [Child("CardItem")] readonly CardView m_card = null!;
        [Child("EffectStar")] readonly SceneObject m_effectStar = null!;
        [Child("m_textStar")] readonly Label m_textStar = null!;

        public bool IsNew => m_card.IsNew;

        public void Refresh(int id)
        {
            (int groupId, int cardId) = Split(id);
            CardGroup group = Manager.GetCardGroup(groupId)!;
            CardItem card = group.GetCard(cardId)!;
            bool isNew = Manager.GetCard(groupId, cardId) is { state: CardSeasonArchive.CardState.New, count: 1 };
            m_card.Refresh(group, card, isLocked: false, isNew);
            m_card.Object.Transform.LocalScale = default;
            m_textStar.Text = $"+{card.star}";
            m_effectStar.SetActive(false);
        }

        public void PlayCard(Vector3 from, float delay, Action onComplete) =>
            AgileManager.Mode2("UICardPackage_CardFly", m_card.Object).MoveFromTo(from, Object.Transform.Position).Delay(delay)
                .OnStart(static _ => GameAudioManager.PlaySound("sound_card_fly")).OnAllComplete(() =>
                {
                    m_card.Object.Rect.AnchoredPosition = default;   // its place has moved if the window changed its shape meanwhile
                    Sparkle("UIEffect_container_open");
                    onComplete();
                }).Play();

        /// <summary>Plays an effect on the place of the card, since the card may be gone itself.</summary>
        void Sparkle(string effect) =>
            EffectManager.Instance!.CreateEffect<ParticleEffect>(effect).SetTarget(Object.Transform, asChild: true).SetScale(UIEffectModule.ITEM_SCALE).Play();

        /// <summary>New ones go into the album, double ones become stars.</summary>
        public void PlayClaim(SceneObject stars, float newPause, Action onComplete)
        {
            AgileManager.BaseMode leave = AgileManager.Mode2("ItemHide", m_card.Object).BanOriginal();
            if (IsNew)
            {
                leave.Delay(newPause).OnAllComplete(() =>
                {
                    Sparkle("UIEffect_CardPackage");
                    onComplete();
                }).Play();
                return;
            }
            leave.OnAllComplete(() =>
            {
                Sparkle("UIEffect_CardPackage");
                m_effectStar.SetActive(true);
                AgileManager.Mode2("Card_StarCount", m_effectStar).AutoOriginal().OnAllComplete(() => m_effectStar.SetActive(false)).Play();
                AgileManager.Mode1("Card_StarFly").Image("star_big").MoveFromTo(Object.Transform.Position, stars.Transform.Position)
                    .OpenEndTrigger().SetTriggers("ItemFly_Icon", stars, isMain: false).OnAllComplete(onComplete).Play();
            }).Play();
        }
    }
}
