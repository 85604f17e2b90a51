namespace Pebblewick;

/// <summary>Something on the map: a copy of a template on one of its layers. Without the template it is told once and does nothing.</summary>
public class MapItem
{
    readonly string m_path;
    readonly ClipPlayer? m_animation;
    Vector2 m_position;

    public MapItem(string path, EMapLayer layer)
    {
        m_path = path;
        Object = string.IsNullOrWhiteSpace(path) ? null : SceneObjectPool.Current.CreateTemplate(path, null, SceneObjectPool.CacheLevel.NoRelease, logError: true);
        if (IsItemNull())
            return;
        SetLayer(layer);
        m_animation = Object!.Find<ClipPlayer>();
    }

    /// <summary>The object on the map; null when there is no such template.</summary>
    public SceneObject? Object { get; }

    /// <summary>It has left the map.</summary>
    public event Action? OnDestroy;

    protected static GameMapLogic Map => GameMapLogic.Instance!;

    public bool IsItemNull()
    {
        if (Object.Alive())
            return false;
        Log.WarnOnce($"Template Not Found: {(string.IsNullOrWhiteSpace(m_path) ? GetType().Name : m_path)}");
        return true;
    }

    /// <summary>What has no layer of its own stays where it was made.</summary>
    void SetLayer(EMapLayer layer)
    {
        if (Map.mapView.GetRoot(layer) is not { } root)
            return;
        Object!.Transform.SetParent(root, keepWorld: false);
        Object.SetLayerDeep(root.Object.Layer);
        Object.Transform.LocalScale = layer >= EMapLayer.MapUI ? Vector3.One : GameMapUtils.ITEM_SCALE;
    }

    public Vector2 GetMapPosition() => m_position;

    /// <param name="order">Puts it behind what stands further down the screen.</param>
    public void SetMapPosition(Vector2 place, bool order) => SetMapPosition(new Vector3(place, order ? GameMapView.GetOrderZFloat(place) : 0));

    /// <summary>Stands on a tile.</summary>
    /// <param name="back">How much further back than the tile.</param>
    public void SetMapPosition(Position tile, float back = 0) => SetMapPosition(GameMapView.TransTileToMapWithZ(tile) + new Vector3(0, 0, back));

    /// <param name="place">Z tells how far back.</param>
    public void SetMapPosition(Vector3 place)
    {
        if (IsItemNull())
            return;
        Object!.Transform.LocalPosition = place;
        m_position = new(place.X, place.Y);
    }

    public void SetActive(bool active)
    {
        if (!IsItemNull())
            Object!.SetActive(active);
    }

    public virtual void Destroy()
    {
        Object?.Destroy();
        OnDestroy?.Invoke();
    }

    /// <param name="name">A clip of the item or of the open bundles; without it the item's own.</param>
    /// <param name="onComplete">Called once when it is over, also when there is nothing to play.</param>
    public void PlayAnim(string? name = null, Action? onComplete = null)
    {
        if (IsItemNull() || m_animation == null)
            onComplete?.Invoke();
        else
            m_animation.Play(name, onComplete);
    }

    /// <summary>Shows the first moment of a clip, and leaves it there.</summary>
    public void ResetAnimation(string name)
    {
        if (!IsItemNull())
            m_animation?.ResetAnimation(name);
    }

    protected bool IsAnimating => m_animation?.IsPlaying() == true;

    protected void StopAnim() => m_animation?.Stop();

    /// <summary>Listens to a button as long as the map may be used.</summary>
    public void AddClickEvent(Button button, Action handler) => button.Clicked += () =>
    {
        if (EventStateManager.HasState(EventStateManager.EventState.LockMapEvent))
            return;
        GameAudioManager.PlaySound(MergeAudioController.DefaultClickSound);
        try
        {
            handler();
        }
        catch (Exception error)
        {
            GameDebug.LogError("ItemUI", $"Click Event Error: EventObj:{button.Object.Name}{error.Message}{error.StackTrace}");
        }
    };
}
