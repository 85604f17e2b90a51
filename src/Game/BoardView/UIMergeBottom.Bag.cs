namespace Pebblewick;

/// <summary>The ways out of the board: to the village, and into the bag.</summary>
partial class UIMergeBottom
{
    const float FlightPace = .5f;

    [Child] Button m_buttonBag = null!;
    [Child("m_buttonBag/Icon")] ClipPlayer m_animBagIcon = null!;

    [Click("m_buttonBag")]
    void OnClickBag()
    {
        if (ItemBagManager.Instance?.IsItemBagOpen() != true)
        {
            Windows.Tip("UI_BagNotUnlock");
            return;
        }
        Windows.Pop<UIItemBag>();
        m_tip.Hide(withAnim: true);
    }

    [Click("m_buttonBack")]
    static void OnClickBack() => MergeLogic.Instance?.HideMergeArea(showHud: true, null);

    /// <summary>Where the button of the bag is in the world; null while there is none.</summary>
    public virtual Vector3? GetBagPosition() => GetBagTransform()?.Position;

    /// <summary>The button of the bag; null while there is none.</summary>
    public Transform? GetBagTransform() => m_buttonBag.Alive() ? m_buttonBag.Transform : null;

    /// <summary>Flies an item from its cell into the bag.</summary>
    public virtual void OnCollectMaterial(Position cell, Action? onComplete, Action? onStart)
    {
        MergeLogic board = MergeLogic.Instance!;
        UIMergeTop.FlyWithTail("CollectElement", Catalogue.GetItemIcon(board.GetMergeItem(cell)!.Id))
            .MoveFromTo(board.GetGridPos(cell.x, cell.y), m_buttonBag.Transform.Position).SetTimeScale(FlightPace)
            .OnStart(_ => onStart?.Invoke()).OnAllComplete(() => onComplete?.Invoke()).Play();
    }

    /// <summary>Shows where a retired producer has its place now, by a picture that flies there.</summary>
    public void OnRetired(Image picture) => AgileManager.Mode1("ItemFly").Image(picture.Sprite!.Name)
        .MoveFromTo(picture.Transform.Position, m_buttonBag.Transform.Position).OpenEndTrigger().SetTriggers("ItemFly_Icon", m_buttonBag.Object, isMain: false).Play();

    /// <summary>The board is full: the bag stirs, since it is what helps then.</summary>
    public virtual void OnAreaFull()
    {
        if (ItemBagManager.Instance?.IsItemBagOpen() == true && !m_animBagIcon.IsPlaying("Ani_BagLoop"))
            m_animBagIcon.Play("Ani_BagLoop");
    }
}
