/*
 * Switches off the active object at the path; when none is found, the tutorial still goes on.
 */
namespace Pebblewick;

/// <summary>Puts something out of sight.</summary>
public sealed class HideObject : FtueStep
{
    public string path = "";

    public override void Execute(Action goOn)
    {
        SceneObject.FindActive(path)?.SetActive(false);
        goOn();
    }

    public override string DumpLogic() => $"隐藏物体 {path}";
}
