namespace Pebblewick;

partial class BubbleSettingData
{
    partial class ConfigGroup
    {
        /// <summary>Whether a merge brings a bubble.</summary>
        /// <param name="test">One of many draws of a developer, which draw no further ones.</param>
        public bool NeedGenBubble(int itemValue, int level, bool test) => throw new NotImplementedException();

        public BubbleType GetBubbleType(int itemValue, bool test) => throw new NotImplementedException();
    }
}
