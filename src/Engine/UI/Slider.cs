namespace Pebblewick.Engine;

/// <summary>A value between two ends, moved by a finger or shown as a bar.</summary>
public sealed class Slider : Control, IPointerDown, IPointerClick, IPointerDrag
{
    float m_value;

    /// <summary>Reaches from the start to the value: an image shows that part of itself, any other rectangle is stretched.</summary>
    public RectTransform? Fill;

    /// <summary>Stands at the value.</summary>
    public RectTransform? Handle;

    /// <summary>Runs upwards instead of to the right.</summary>
    public bool Vertical;

    public float Min { get; set => Set(ref field, value); }
    public float Max { get; set => Set(ref field, value); } = 1;

    /// <summary>Kept between <see cref="Min"/> and <see cref="Max"/>.</summary>
    public float Value
    {
        get => Math.Clamp(m_value, Min, Math.Max(Min, Max));
        set
        {
            float before = Value;
            SetValue(value);
            if (Value != before)
                Changed?.Invoke(Value);
        }
    }

    [NotCopied] public Action<float>? Changed;

    /// <summary>Moves it without telling its listeners.</summary>
    public void SetValue(float value) => Set(ref m_value, float.IsNaN(value) ? Min : value);

    // One that only shows a value lets a button or a list below it have the finger.
    internal override bool TakesFingers => ActiveAndEnabled && Interactable;

    void IPointerDown.PointerDown(PointerEvent e) => Follow(e);
    void IPointerClick.PointerClick(PointerEvent e) => Follow(e);
    void IPointerDrag.BeginDrag(PointerEvent e) => Follow(e);
    void IPointerDrag.Drag(PointerEvent e) => Follow(e);
    void IPointerDrag.EndDrag(PointerEvent e) { }

    protected internal override void OnEnable() => Show();

    void Follow(PointerEvent e)
    {
        if (!Reacts)
            return;
        int axis = Vertical ? 1 : 0;
        Rect bounds = Object.Rect.Rect;
        if (bounds.Size[axis] > 0)
            Value = Min + (Max - Min) * Math.Clamp((Object.Rect.FromScreen(e.Finger.ScreenPosition) - bounds.Min)[axis] / bounds.Size[axis], 0, 1);
    }

    void Set(ref float field, float value)
    {
        field = value;
        Show();
    }

    void Show()
    {
        float part = Max > Min ? (Value - Min) / (Max - Min) : 0;
        int axis = Vertical ? 1 : 0;
        if (Fill.Alive())
        {
            if (Fill.Object.Get<Image>() is { } image)
            {
                if (image.Fill == ImageFill.None)
                    image.Fill = Vertical ? ImageFill.Vertical : ImageFill.Horizontal;
                image.FillAmount = part;
            }
            else
                Fill.AnchorMax = Fill.AnchorMax.With(axis, part);
        }
        if (Handle.Alive())
        {
            Handle.AnchorMin = Handle.AnchorMin.With(axis, part);
            Handle.AnchorMax = Handle.AnchorMax.With(axis, part);
        }
    }
}
