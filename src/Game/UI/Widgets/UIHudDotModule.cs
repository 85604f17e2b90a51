namespace Pebblewick;

/// <summary>The glow of a red dot, as long as the dot is seen.</summary>
public sealed class UIHudDotModule : UIEffectModule
{
    public UIHudDotModule() => m_effectName = "BattlePassDotEffect_Idle";
}
