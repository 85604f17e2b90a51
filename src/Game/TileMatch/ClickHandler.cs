namespace Pebblewick;

/// <summary>Lets a finger take a tile: it grows and shines below the finger, and goes when the finger leaves it there.</summary>
public sealed class ClickHandler : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    /// <summary>A tile that can't be paid for shrinks again when the window tells so.</summary>
    const float RefusedSeconds = .2f;

    [NonSerialized] public TilePosition pos;

    bool m_isMouseOver;

    void IPointerEnter.PointerEnter(PointerEvent e) => m_isMouseOver = true;
    void IPointerExit.PointerExit(PointerEvent e) => m_isMouseOver = false;

    void IPointerDown.PointerDown(PointerEvent e)
    {
        if (TavroLogic.Instance is not { IsPlaying: true })
            return;
        Play("BlockBigger");
        SetHeld(true);
    }

    void IPointerUp.PointerUp(PointerEvent e)
    {
        SetHeld(false);
        if (TavroLogic.Instance is not { IsPlaying: true } logic)
            return;
        if (!m_isMouseOver)
            Play("BlockSmaller");
        else if (logic.Take(pos))
        {
            Vibration.Play(Haptic.Light);
            GameAudioManager.PlaySound("sound_clicktile");
        }
        else
            Timer.AddDelayFunc(RefusedSeconds, () => Play("BlockSmaller"));
    }

    /// <summary>Shows whether a finger holds the tile. It shines and lies over its neighbours then.</summary>
    void SetHeld(bool isHeld)
    {
        if (!Object.Alive() || Object.Find("Held") is not { } light || light.ActiveSelf == isHeld)
            return;
        light.SetActive(isHeld);
        Object.Get<SortingGroup>()!.Order += isHeld ? GameUitil.BlockCountY : -GameUitil.BlockCountY;
    }

    void Play(string preset)
    {
        if (Object.Alive() && Object.ActiveInHierarchy)
            AgileManager.Mode2(preset, Object).EnableRepeat().Play();
    }
}
