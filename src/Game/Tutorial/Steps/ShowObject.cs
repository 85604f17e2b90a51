namespace Pebblewick;

/// <summary>Brings something back into sight. Its path begins with something that is active.</summary>
public sealed class ShowObject : FtueStep
{
    public string path = "";

    public override void Execute(Action goOn)
    {
        int slash = path.IndexOf('/');
        if (slash > 0)
            SceneObject.FindActive(path[..slash])?.At(path[(slash + 1)..])?.SetActive(true);
        goOn();
    }

    public override string DumpLogic() => $"显示物体 {path}";
}
