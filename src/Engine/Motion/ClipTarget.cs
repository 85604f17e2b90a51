namespace Pebblewick.Engine;

/// <summary>
/// An object that clips of one player move. Place, turn and size count from how it stands without them; when others have moved it
/// since, that is how it stands now.
/// </summary>
sealed class ClipTarget(SceneObject item)
{
    /// <summary>A number of the object without the clips, and as they left it.</summary>
    struct Rest
    {
        float m_own, m_shown;
        bool m_known;

        public float Own(float now)
        {
            if (!m_known || now != m_shown)
                m_own = now;
            m_known = true;
            return m_own;
        }

        public float Show(float value) => m_shown = value;
    }

    Rest m_x, m_y, m_width, m_height, m_angle;

    public SceneObject Object => item;

    Vector2 Place
    {
        get => item.Transform is RectTransform rect ? rect.AnchoredPosition : new(item.Transform.LocalPosition.X, item.Transform.LocalPosition.Y);
        set
        {
            if (item.Transform is RectTransform rect)
                rect.AnchoredPosition = value;
            else
                item.Transform.LocalPosition = new(value, item.Transform.LocalPosition.Z);
        }
    }

    public void Show(ClipProperty property, Vector4 value, Sprite? sprite)
    {
        switch (property)
        {
            case ClipProperty.Position:
                MoveX(value.X);
                MoveY(value.Y);
                break;
            case ClipProperty.X:
                MoveX(value.X);
                break;
            case ClipProperty.Y:
                MoveY(value.Y);
                break;
            case ClipProperty.Scale:
                Vector3 scale = item.Transform.LocalScale;
                item.Transform.LocalScale = new(Stretch(ref m_width, scale.X, value.X), Stretch(ref m_height, scale.Y, value.Y), scale.Z);
                break;
            case ClipProperty.Angle:
                Vector3 angles = item.Transform.LocalAngles;
                item.Transform.LocalAngles = angles with { Z = m_angle.Show(m_angle.Own(angles.Z) + value.X) };
                break;
            case ClipProperty.Alpha:
                item.GetOrAdd<CanvasGroup>().Alpha = value.X;
                break;
            case ClipProperty.Colour:
                if (item.Get<Drawable>() is { } drawable)
                    drawable.Color = new(value.X, value.Y, value.Z, drawable.Color.A);
                break;
            case ClipProperty.Active:
                item.SetActive(value.X > 0);
                break;
            case ClipProperty.Sprite:
                if (item.Get<Image>() is { } picture)
                    picture.Sprite = sprite;
                else if (item.Get<SpriteRenderer>() is { } renderer)
                    renderer.Sprite = sprite;
                break;
            case ClipProperty.Fill:
                if (item.Get<Image>() is { } image)
                    image.FillAmount = value.X;
                break;
        }
    }

    void MoveX(float by)
    {
        Vector2 place = Place;
        Place = place with { X = m_x.Show(m_x.Own(place.X) + by) };
    }

    void MoveY(float by)
    {
        Vector2 place = Place;
        Place = place with { Y = m_y.Show(m_y.Own(place.Y) + by) };
    }

    /// <summary>The size with the clip's factor. Something that was shrunk to nothing has its full size without the clips.</summary>
    static float Stretch(ref Rest rest, float now, float by)
    {
        float own = rest.Own(now);
        return rest.Show((own == 0 ? 1 : own) * by);
    }
}
