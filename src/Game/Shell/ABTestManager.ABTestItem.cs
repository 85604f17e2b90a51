namespace Pebblewick;

partial class ABTestManager
{
    /// <summary>A test. One with settings of its own is a class that derives from it.</summary>
    [HasKinds]
    public class ABTestItem
    {
        public string TestName = "";
        public TestType TestType;

        /// <summary>Players are in one of the groups from 0 up to this.</summary>
        public int GroupCount = 2;

        public bool IsUsingInAndroid;
        public PlatformSetting androidSetting = new();

        public sealed class PlatformSetting
        {
            /// <summary>Who installed an earlier build takes no part.</summary>
            public int FirstVersion;

            /// <summary>The test is decided: all players are in this group.</summary>
            public bool IsAllUseOneGroup;

            public int AllUseGroup;
        }

        /// <summary>Runs at each start, before the player gets a group.</summary>
        public virtual void Init() { }

        public virtual bool IsABTestUser() => true;
    }
}
