/*
 * Keeps an object switched on while its show or hide preset plays, and switches it off only when
 * the hide is over.
 */
namespace Pebblewick;

/// <summary>Lets a label or panel of the map come and go.</summary>
public sealed class ItemUIAnimPanel
{
    readonly SceneObject m_object;
    readonly UIAgileObject m_agile;
    string m_showAnim = "ItemUI_Show", m_hideAnim = "ItemUI_Hide";
    /// <summary>
    /// The state last asked for; during a hide it is already false while the object is still on.
    /// </summary>
    bool m_active;

    public ItemUIAnimPanel(SceneObject item)
    {
        (m_object, m_agile) = (item, item.GetOrAdd<UIAgileObject>());
        item.SetActive(false);
    }

    /// <summary>Gives it presets of its own.</summary>
    public void SetAnim(string show, string hide) => (m_showAnim, m_hideAnim) = (show, hide);

    public void SetActive(bool active, bool withAnim)
    {
        if (active == m_active)
            return;
        m_active = active;
        // Read before Stop and Play below, which change the state.
        bool interrupts = m_agile.State == UIAgileObject.AnimState.Playing;
        if (interrupts)
        {
            m_agile.ClearCompleteCallback();
            m_agile.Stop();
        }
        if (active)
            m_object.SetActive(true);
        if (!withAnim)
        {
            m_object.Transform.LocalScale = active ? Vector3.One : Vector3.Zero;
            m_object.SetActive(active);
            return;
        }
        // Reads m_active when the hide ends, not the argument, so a show asked for meanwhile keeps
        // the object on.
        if (!active)
            m_agile.OnAllComplete(() => m_object.SetActive(m_active));
        m_agile.Play(active ? m_showAnim : m_hideAnim);
        if (interrupts)
            m_agile.Stop();   // what changes its mind doesn't dance
    }
}
