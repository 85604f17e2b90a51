namespace Pebblewick;

/// <summary>How an item moves.</summary>
partial class BlockView
{
    /// <summary>The trails of products that took more energy, and of those out of a magic hat.</summary>
    const string VioletTrail = "Effect_TailViolet", HatTrail = "Effect_TailMagichat";

    /// <summary>Seconds until a product first touches the board.</summary>
    const float FlySeconds = .55f;

    SceneObject? m_specialIcon;
    Tween? m_move, m_unlock;

    /// <summary>The item is on its way from a producer or a merge. Its floor comes with the landing.</summary>
    bool m_isFlying;

    /// <summary>Slides to a cell.</summary>
    public void MoveTo(Position cell, Action? onFinish)
    {
        EndMove();
        m_move = Tween.Move(transform, BoardGrid.GetPos(cell), .15f).Ease(Ease.OutBack).OnComplete(() =>
        {
            m_move = null;
            isMoving = false;
            SetLayer(BlockLayer.Game);
            onFinish?.Invoke();
            m_clips.Play("Ani_ItemLands", PlayIdleAnimation);
        }).Play();
    }

    /// <summary>Brings the item to the end of its way. A view that is used again must not be dragged to its last cell.</summary>
    void EndMove() => m_move?.Kill(complete: true);

    /// <summary>Flies out of a producer.</summary>
    /// <param name="onFirstFinish">Runs when it first touches down.</param>
    /// <param name="trailEffect">What it draws behind it; null for nothing.</param>
    public void MoveFromTo(Position from, Position to, Action? onFinish, Action? onFirstFinish, string? trailEffect)
    {
        float timeScale = GameApp.DevelopMode && DebugSwitch.Instance.AutoMergeOpen ? 1 / DebugSwitch.Instance.AutoMergeSpeed : 1;
        if (trailEffect is VioletTrail or HatTrail)
            PlayOn(m_ani.Transform, EffectManager.Instance!.CreateEffect<ParticleEffect>(trailEffect));
        Fly(BoardGrid.GetPos(from), BoardGrid.GetPos(to), timeScale,
            trailEffect == VioletTrail ? "Effect_TouchdownParViolet" : "Effect_TouchdownPar", onFirstFinish, onFinish);
    }

    /// <summary>Moves the item between two places on the board.</summary>
    public void MoveFromTo(Vector3 from, Vector3 to, Action? onFinish) => Fly(from, to, timeScale: 1, "Effect_TouchdownPar", null, onFinish);

    void Fly(Vector3 from, Vector3 to, float timeScale, string landingEffect, Action? onFirstFinish, Action? onFinish)
    {
        Transform board = transform.Parent!;
        m_ani.Transform.LocalScale = default;
        m_isFlying = true;
        m_bg.Object.SetActive(false);
        SetSortingOrder(BlockOrder.High);
        AgileManager.BaseMode flight = AgileManager.Mode2("ContainerBlockFlyNew", m_ani).SetTimeScale(timeScale).EnableRepeat()
            .MoveFromTo(board.ToWorld(from), board.ToWorld(to))
            .OnSubItemComplete(_ => Land(landingEffect))
            .OnAllComplete(() =>
            {
                m_agile.SetTimeScale(1);
                PlayIdleAnimation();
                onFinish?.Invoke();
            });
        if (onFirstFinish != null)
            flight.TimeAction(FlySeconds * timeScale, _ => onFirstFinish());
        flight.Play();
    }

    void Land(string effect)
    {
        isMoving = m_isFlying = false;
        RefreshBg();
        ParticleEffect landing = EffectManager.Instance!.CreateEffect<ParticleEffect>(effect);
        landing.OnComplete(() =>
        {
            SetSortingOrder(BlockOrder.Normal);
            SetLayer(BlockLayer.Game);
        });
        PlayOn(m_effects.Transform, landing);
    }

    /// <summary>Follows a finger.</summary>
    public void MoveByTouch(Vector3 place)
    {
        if (!isMoving)
        {
            EndMove();
            m_agile.Stop();
            StopEffect();
            m_clips.Stop();
            ResetPlaces();
            isMoving = true;
        }
        // Something may have redrawn it on the way.
        m_bg.Object.SetActive(false);
        SetSortingOrder(BlockOrder.High);
        SetLayer(BlockLayer.Drag);
        transform.LocalPosition = place;
    }

    /// <summary>One clip at a time; the one that plays goes on.</summary>
    public void PlayAnimation(string clip)
    {
        m_clips.Enabled = true;
        m_clips.Play(clip);
    }

    public void PlayIdleAnimation()
    {
        if (m_idleClip.Length > 0)
            PlayAnimation(m_idleClip);
    }

    /// <summary>Nudges it towards another one, to show what could merge. Both are places in the world.</summary>
    public void PlayHelp(Vector3 from, Vector3 to, Action? onComplete)
    {
        if (isMoving)
        {
            onComplete?.Invoke();
            return;
        }
        AgileManager.Mode2("Help", m_ani).MoveFromTo(from, to).OnAllComplete(() =>
        {
            onComplete?.Invoke();
            PlayIdleAnimation();
        }).Play();
    }

    public void PlayHelpContainer(bool loop)
    {
        if (isMoving)
            return;
        if (loop)
            AgileManager.Mode2("HelpContainerLoop", m_ani).Play();
        else
            AgileManager.Mode2("HelpContainer", m_ani).EnableRepeat().OnAllComplete(() => Refresh()).Play();
    }

    /// <summary>Another item of a basket comes up while it is squeezed.</summary>
    public void PlayChangeContainerBagItem() => AgileManager.Mode2("Container_gather", m_ani).TimeAction(.3f, _ => RefreshItem(0)).Play();

    /// <summary>The web or the box shakes, for it can't be taken.</summary>
    public void PlayLockAnimation(int lockLevel)
    {
        if (lockLevel is 1 or 2)
            AgileManager.Mode2("BoxLocked", (lockLevel == 1 ? m_icon : m_fg).Object).AutoOriginal().Play();
    }

    public void PlayClickAnimation()
    {
        if (mergeItem is not { } item || m_clips.IsPlaying("ContainerNotGenerate"))
            return;   // that says more
        string special = GameUtils.GetSpecialItemClickAgile(item.groupId, item.mergeLevel);
        if (special.Length == 0 || m_specialIcon == null)
        {
            m_clips.Play("Ani_ItemClick", () =>
            {
                if (!IsPlayingAnimation)
                    PlayIdleAnimation();
            });
            return;
        }
        m_specialIcon.SetActive(true);
        m_icon.Enabled = false;
        AgileManager.Mode2(special, m_specialIcon).OnAllComplete(() => Refresh()).Play();
    }

    /// <summary>The cover of a cell shakes before it breaks, and until then it stays.</summary>
    public void PlayUnlockGrid(Action? onComplete)
    {
        m_unlock = Tween.Shake(m_fg.Transform, TweenChannel.Position, new(.1f, .1f, 0), seconds: 1).OnComplete(() =>
        {
            m_unlock = null;
            onComplete?.Invoke();
            Refresh();
        }).Play();
    }

    public void StopAgile()
    {
        m_agile.Stop();
        Reset();
    }

    /// <summary>Gets the picture ready that some items have for a tap.</summary>
    void PrepareSpecialIcon(MergeItem item, bool isBubble)
    {
        string template = isBubble ? "" : GameUtils.GetBlockTemplateString(item.groupId, item.mergeLevel);
        if (template.Length == 0)
            ReturnSpecialIcon();
        else
            m_specialIcon ??= SceneObjectPool.Current.CreateTemplate(template, m_icon.Transform, SceneObjectPool.CacheLevel.NoRelease, logError: true);
        m_specialIcon?.SetActive(false);
    }

    void ReturnSpecialIcon()
    {
        if (m_specialIcon == null)
            return;
        SceneObject icon = m_specialIcon;
        m_specialIcon = null;
        SceneObjectPool.Current.BackToPool(icon, SceneObjectPool.BackPoolMode.Hide);
    }
}
