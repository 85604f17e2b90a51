namespace Pebblewick;

/// <summary>How the object was before it played.</summary>
partial class UIAgileObject
{
    /// <summary>What its transparency and its colour are written to. A canvas group fades all below it by itself.</summary>
    readonly List<Drawable> m_drawables = [];

    readonly List<Color> m_colors = [];
    CanvasGroup? m_canvasGroup;
    float m_groupAlpha;
    Vector3 m_position, m_scale, m_angles;
    Transform? m_parent;
    bool m_hasOriginal, m_colorChange;

    /// <summary>Where it stands: in the interface the distance from its anchors, which holds when the window changes its size meanwhile.</summary>
    Vector3 Place
    {
        get => Transform is RectTransform rect ? new(rect.AnchoredPosition, 0) : Transform.LocalPosition;
        set
        {
            if (Transform is RectTransform rect)
                rect.AnchoredPosition = new(value.X, value.Y);
            else
                Transform.LocalPosition = value;
        }
    }

    void SaveOriginal()
    {
        m_resetOriginal &= !fixOriginal;
        if (fixOriginal && m_hasOriginal)
            return;
        (m_hasOriginal, m_colorChange) = (true, false);
        (m_parent, m_position, m_scale, m_angles) = (Transform.Parent, Place, Transform.LocalScale, Transform.LocalAngles);
        m_canvasGroup = Object.Get<CanvasGroup>();
        m_groupAlpha = m_canvasGroup?.Alpha ?? 1;
        m_drawables.Clear();
        m_colors.Clear();
        bool fades = m_canvasGroup == null && (fixOriginal || m_currentAgile?.datas.Exists(static step => step.useAlpha) == true);
        if (!fades && m_currentAgile?.datas.Exists(static step => step.useColor) != true)
            return;
        Object.All(m_drawables, inactive: false);
        foreach (Drawable drawable in m_drawables)
            m_colors.Add(drawable.Color);
    }

    /// <summary>
    /// Puts it back as it was before the last play, or before the first one if that is fixed. Whoever has laid it elsewhere meanwhile has placed it, too.
    /// </summary>
    public void ResetToOriginalValue()
    {
        if (!m_hasOriginal)
            return;
        if (fixOriginal || Transform.Parent == m_parent)
            Place = m_position;
        (Transform.LocalScale, Transform.LocalAngles) = (m_scale, m_angles);
        if (!m_colorChange)
            return;
        m_colorChange = false;
        for (int i = 0; i < m_drawables.Count; i++)
            m_drawables[i].Color = m_colors[i];
        if (m_canvasGroup.Alive())
            m_canvasGroup.Alpha = m_groupAlpha;
    }

    void Reset()
    {
        m_resetOriginal = false;
        ResetToOriginalValue();
    }

    void SetAlpha(float alpha)
    {
        m_colorChange = true;
        if (m_canvasGroup.Alive())
        {
            m_canvasGroup.Alpha = alpha;
            return;
        }
        foreach (Drawable drawable in m_drawables)
            drawable.SetAlpha(alpha);
    }

    void SetColor(Color color)
    {
        m_colorChange = true;
        foreach (Drawable drawable in m_drawables)
            drawable.Color = color;
    }

    /// <summary>Gives each a material of its own, since others may share the one it has.</summary>
    void OwnMaterials()
    {
        foreach (Drawable drawable in m_drawables)
            drawable.Material = drawable.Material?.Copy() ?? new() { Kind = MaterialKind.Tint };
    }

    void SetMaterialColor(Color color)
    {
        foreach (Drawable drawable in m_drawables)
            drawable.Material!.Color = color;
    }
}
