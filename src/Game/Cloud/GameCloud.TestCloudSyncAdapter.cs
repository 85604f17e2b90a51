namespace Pebblewick;

partial class GameCloud
{
    /// <summary>A rule for tests of the client: it always wants the save of the cloud, and leaves the local one alone.</summary>
    public sealed class TestCloudSyncAdapter : ICloudSyncAdapter
    {
        string m_dbContent = "";

        public bool ExecCondition() => !string.IsNullOrWhiteSpace(m_dbContent);
        public bool AutoSyncCondition() => true;
        public void ReceiveCloudSave(string dbContent) => m_dbContent = dbContent;
        public bool CompareSaveRule() => true;
        public Task UseSave() => Task.CompletedTask;
        public Task<SyncCase> HandleUserChocie() => Task.FromResult(SyncCase.UseServer);
    }
}
