namespace Pebblewick;

/// <summary>Tells that the store for producers has opened. It has no buttons: who shows it hides it again.</summary>
public sealed class UIUnlockContainerStore : UIWindow
{
    [Child("UIEffect_container_Idle")] SceneObject m_effect = null!;

    protected override void OnPreShow() => m_effect.SetActive(false);
    protected override void OnShowOver() => m_effect.SetActive(true);
    protected override void OnPreHide() => m_effect.SetActive(false);
}
