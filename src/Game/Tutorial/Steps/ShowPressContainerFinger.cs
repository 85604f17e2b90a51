namespace Pebblewick;

/// <summary>A finger that holds the producer which <see cref="PressContainerTrigger"/> has found.</summary>
public sealed class ShowPressContainerFinger : FtueStep
{
    public override void Execute(Action goOn)
    {
        Tutorials.SetFtueDynamicParameter(this);
        Position place = Tutorials.GetFtueDynamicParameter<Position>(PressContainerTrigger.Place);
        Overlay.PlayDragFinger(place, place);
        goOn();
    }

    public override string DumpLogic() => "显示长按容器手指";
}
