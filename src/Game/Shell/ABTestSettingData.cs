namespace Pebblewick;

/// <summary>What is being tried out on a part of the players.</summary>
public sealed class ABTestSettingData : DataSetting<ABTestSettingData>
{
    public List<ABTestManager.ABTestItem> ABTests = [];

    public override void Validate()
    {
        HashSet<string> names = [];
        foreach (ABTestManager.ABTestItem test in ABTests)
        {
            Require(test.TestName.Length > 0 && names.Add(test.TestName), $"The name \"{test.TestName}\" must belong to one test.");
            Require(test.GroupCount > 0, $"{test.TestName} has no groups.");
        }
    }
}
