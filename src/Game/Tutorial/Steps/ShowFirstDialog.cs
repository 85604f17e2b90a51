namespace Pebblewick;

/// <summary>Lets people welcome the player to the map, unless they have.</summary>
public sealed class ShowFirstDialog : FtueStep
{
    public override void Execute(Action goOn) => Tell(DialogManager.Instance!.TriggerOnEnterMap, goOn);

    /// <summary>Lets the taps of a story through the locks of the tutorial.</summary>
    internal static void Tell(Action<Action> story, Action goOn)
    {
        EventStateManager.BeginEvent(EventStateManager.EventType.WaitingClick);
        story(() =>
        {
            if (EventStateManager.HasEvent(EventStateManager.EventType.WaitingClick))
                EventStateManager.EndEvent(EventStateManager.EventType.WaitingClick);
            goOn();
        });
    }

    public override string DumpLogic() => "显示初始对话";
}
