namespace Pebblewick;

/// <summary>The gift box in which rewards may come. It waits for a tap, and they jump out of it.</summary>
partial class UINewItem
{
    const string BoxWaits = "sound_rewardjump", ClosedClip = "AniUINewItem_BoxClose", WaitClip = "AniUINewItem_BoxCloseIdle";

    /// <summary>The lid has to be off first.</summary>
    const float JumpDelay = .2f;

    /// <summary>A box that has flown here rests before it moves again.</summary>
    const float RestSeconds = .5f;

    ClipPlayer m_boxAnim = null!;
    SceneObject m_box = null!, m_flyBox = null!, m_boxIdleEffect = null!, m_flyBoxIdleEffect = null!;
    Image m_boxClose = null!, m_boxOpen1 = null!, m_boxOpen2 = null!, m_boxOpen3 = null!;
    Image m_flyBoxIcon = null!, m_flyBoxOpen = null!, m_flyBoxTop = null!;
    bool m_isBoxFlying;

    /// <summary>Where something can fly to that becomes the box.</summary>
    public Vector3 GetRewardBoxPos() => m_box.Transform.Position;

    void CreateBox()
    {
        m_boxAnim = Find<ClipPlayer>("BoxRoot")!;
        (m_box, m_boxIdleEffect) = (Child("Box"), Child("UIEffect_NewItem_BoxIdle"));
        (m_boxClose, m_boxOpen1) = (Find<Image>("Box_Close")!, Find<Image>("Box_Open1")!);
        (m_boxOpen2, m_boxOpen3) = (Find<Image>("Box_Open2")!, Find<Image>("Box_Open3")!);
        (m_flyBox, m_flyBoxIdleEffect) = (Child("FlyBox"), Child("UIEffect_NewItem_FlyBoxIdle"));
        (m_flyBoxIcon, m_flyBoxOpen, m_flyBoxTop) = (Find<Image>("FlyBoxIcon")!, Find<Image>("FlyBoxOpen")!, Find<Image>("FlyBoxTop")!);
    }

    void RefreshBox(RewardReveal reveal)
    {
        bool hasBox = reveal.boxId > 0, stands = reveal.boxType == 0;
        m_box.SetActive(hasBox && stands);
        m_flyBox.SetActive(hasBox && !stands);
        m_boxIdleEffect.SetActive(false);
        m_flyBoxIdleEffect.SetActive(false);
        m_isBoxFlying = hasBox && reveal.flyBox.Alive();
        tapToContinue.SetActive(!m_isBoxFlying);
        if (!hasBox)
            return;
        string box = $"c_gift_{reveal.boxId}_";
        m_boxClose.SetSprite(box + "close");
        m_boxOpen1.SetSprite(box + "open1");
        m_boxOpen2.SetSprite(box + "open2");
        m_boxOpen3.SetSprite(box + "open3");
        m_flyBoxIcon.SetSprite(box + "close");
        m_flyBoxOpen.SetSprite(box + "openbox");
        m_flyBoxTop.SetSprite(box + "opentop");
        m_boxAnim.ResetAnimation(ClosedClip);
    }

    void BeginBox()
    {
        if (m_reveal is not { boxId: > 0 } reveal)
            return;
        if (!m_isBoxFlying)
        {
            m_boxAnim.Play(WaitClip);
            GameAudioManager.PlaySound(BoxWaits);
            return;
        }
        LockEvent();
        AgileManager.Mode2("UI_BoxFly", m_flyBoxIcon.Object)
            .MoveFromTo(reveal.flyBox!.Position, m_flyBoxIcon.Transform.Position).ScaleFromTo(reveal.flyBox.LocalScale, Vector3.One)
            .OnAllComplete(() =>
            {
                m_isBoxFlying = false;
                UnLockEvent();
                tapToContinue.SetActive(true);
                Timer.AddDelayFunc(RestSeconds, () =>
                {
                    if (m_reveal == reveal && reveal.boxId > 0)
                        m_boxAnim.Play(WaitClip);
                });
            }).Play();
    }

    void OpenBox(RewardReveal reveal)
    {
        reveal.boxId = 0;   // the next tap takes them
        m_shown = m_items.Count;
        LockEvent();
        m_boxAnim.Play("AniUINewItem_BoxOpen");
        GameAudioManager.PlaySound("sound_rewardopen");
        Vector3 box = (m_flyBox.ActiveSelf ? m_flyBoxIcon : m_boxClose).Transform.Position;
        for (int i = 0; i < m_items.Count; i++)
        {
            Transform item = m_items[i].trans;
            AgileManager.BaseMode jump = AgileManager.Mode2("Reward_Jump_Parent", item.Object).MoveFromTo(box, item.Position).Delay(JumpDelay);
            if (i == m_items.Count - 1)
                jump.OnAllComplete(OnBoxOpened);
            jump.Play();
        }
    }

    void OnBoxOpened()
    {
        UnLockEvent();
        if (m_reveal == null)
            return;
        (m_flyBox.ActiveSelf ? m_flyBoxIdleEffect : m_boxIdleEffect).SetActive(true);
        m_boxAnim.Play("AniUINewItem_BoxOpenIdle");
    }

    void HideBox()
    {
        m_boxIdleEffect.SetActive(false);
        m_flyBoxIdleEffect.SetActive(false);
        if (m_box.ActiveSelf || m_flyBox.ActiveSelf)
            m_boxAnim.Play("AniUINewItem_BoxHide");
    }
}
