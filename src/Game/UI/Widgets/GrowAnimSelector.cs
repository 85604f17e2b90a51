namespace Pebblewick;

/// <summary>Lets its object grow into sight, with the kinds of motion that are ticked.</summary>
public sealed class GrowAnimSelector : Component
{
    public bool alpha = true, scale = true, position = true, rotation = true, color = true;

    public void Play(float delay = 0, Action? onStart = null, Action? callBack = null)
    {
        if (!alpha && !scale && !position)
            GameDebug.LogError(nameof(GrowAnimSelector), "至少要勾选一个动画播放类型!");
        AgileManager.Mode2("GrowAnim", Object).Ignore(!position, !scale, !alpha, !rotation, !color)
            .OnStart(_ => onStart?.Invoke()).OnAllComplete(() => callBack?.Invoke()).Delay(delay).Play();
    }
}
