namespace Pebblewick;

partial class GameApp
{
    public static InstallState installState;
    public static int OpenAppCount;

    /// <param name="syncToCloud">The change must reach the cloud at once.</param>
    public void SaveGame(bool syncToCloud) => throw new NotImplementedException();

    /// <summary>Writes the file now, whatever the game's own condition says.</summary>
    public void ForceSave() => throw new NotImplementedException();

    /// <summary>True the first time that a flag is asked on a login day.</summary>
    public static bool StartPerDayLogic(string flag) => throw new NotImplementedException();
}
