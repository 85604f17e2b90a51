/*
 * Runs the box stage of a reveal, between the window's showing and the tap that takes the rewards.
 * RefreshBox dresses the box while the window opens; a frame later, once the items have their
 * places, BeginBox lets it wait or fly in. A tap calls OpenBox, which throws the items from the
 * box to those places, and OnBoxOpened ends that. The stages share m_reveal, whose boxId above 0
 * means a box still closed, and each LockEvent here is undone when its animation completes.
 */
namespace Pebblewick;

/// <summary>The gift box in which rewards may come. It waits for a tap, and they jump out of it.</summary>
partial class UINewItem
{
    const string BoxWaits = "sound_rewardjump", ClosedClip = "AniUINewItem_BoxClose", WaitClip = "AniUINewItem_BoxCloseIdle";

    /// <summary>The lid has to be off first.</summary>
    const float JumpDelay = .2f;

    /// <summary>A box that has flown here rests before it moves again.</summary>
    const float RestSeconds = .5f;

    [Child("BoxRoot")] ClipPlayer m_boxAnim = null!;
    [Child("Box")] SceneObject m_box = null!;
    [Child("Box_Close")] Image m_boxClose = null!;
    [Child("Box_Open{1..3}")] Image[] m_boxOpen = null!;
    [Child("UIEffect_NewItem_BoxIdle")] SceneObject m_boxIdleEffect = null!;
    [Child("FlyBox")] SceneObject m_flyBox = null!;
    [Child("FlyBoxIcon")] Image m_flyBoxIcon = null!;
    [Child("FlyBoxOpen")] Image m_flyBoxOpen = null!;
    [Child("FlyBoxTop")] Image m_flyBoxTop = null!;
    [Child("UIEffect_NewItem_FlyBoxIdle")] SceneObject m_flyBoxIdleEffect = null!;
    /// <summary>
    /// Set by RefreshBox and cleared on landing; OnShowOver reads it too, to lock input while the
    /// box is in the air.
    /// </summary>
    bool m_isBoxFlying;

    /// <summary>Where the box stands, for what flies into it before it opens.</summary>
    public Vector3 GetRewardBoxPos() => m_box.Transform.Position;

    void RefreshBox(RewardReveal reveal)
    {
        bool hasBox = reveal.boxId > 0, stands = reveal.boxType == 0;
        m_box.SetActive(hasBox && stands);
        m_flyBox.SetActive(hasBox && !stands);
        m_boxIdleEffect.SetActive(false);
        m_flyBoxIdleEffect.SetActive(false);
        // Depends only on a living flyBox to start from, not on boxType; without one the box
        // simply waits in place.
        m_isBoxFlying = hasBox && reveal.flyBox.Alive();
        tapToContinue.SetActive(!m_isBoxFlying);
        if (!hasBox)
            return;
        // Box 3 gives c_gift_3_close and c_gift_3_open1 to c_gift_3_open3.
        string box = $"c_gift_{reveal.boxId}_";
        m_boxClose.SetSprite(box + "close");
        for (int i = 0; i < m_boxOpen.Length; i++)
            m_boxOpen[i].SetSprite($"{box}open{i + 1}");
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
                    // During the rest the player may have opened the box, which zeroes boxId, or
                    // the reveal may have gone; the waiting clip would then cut into a later one.
                    if (m_reveal == reveal && reveal.boxId > 0)
                        m_boxAnim.Play(WaitClip);
                });
            }).Play();
    }

    void OpenBox(RewardReveal reveal)
    {
        reveal.boxId = 0;   // the next tap takes them
        LockEvent();
        m_boxAnim.Play("AniUINewItem_BoxOpen");
        GameAudioManager.PlaySound("sound_rewardopen");
        // Items start from whichever box is on show, so this relies on RefreshBox having switched
        // on just one of the two.
        Vector3 box = (m_flyBox.ActiveSelf ? m_flyBoxIcon : m_boxClose).Transform.Position;
        for (int i = 0; i < m_items.Count; i++)
        {
            Transform item = m_items[i].trans;
            AgileManager.BaseMode jump = AgileManager.Mode2("Reward_Jump_Parent", item.Object).MoveFromTo(box, item.Position).Delay(JumpDelay);
            // The delays are equal, so one callback on the last item is enough to unlock input
            // once.
            if (i == m_items.Count - 1)
                jump.OnAllComplete(OnBoxOpened);
            jump.Play();
        }
    }

    void OnBoxOpened()
    {
        UnLockEvent();
        // OnGone can clear the reveal while items still jump; the lock is released before this
        // check, so it never outlives them.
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
