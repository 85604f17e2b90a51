/*
 * Tests that refreshing a reward cell shows the button for an explanation with some rewards and
 * hides it with others, and writes the count as "x3".
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.MergeReward;

namespace Pebblewick.Tests.UI;

public class UIRewardItemModuleTests
{
    [Fact]
    public void Only_rewards_that_need_it_offer_an_explanation() => Fresh.Game(static game =>
    {
        var cell = new SceneObject("Cell", rect: true, active: false).Add<UIRewardItemModule>();
        cell.buttonCardTip = new SceneObject("Tip", cell.Transform, rect: true).Add<Button>();
        cell.textCount = new SceneObject("Count", cell.Transform, rect: true).Add<Label>();
        foreach ((RewardType type, int package, bool explained) in new[]
        {
            (RewardType.Diamond, 5, false), (RewardType.CardPackage, 4, false), (RewardType.CardPackage, 5, true), (RewardType.Skin, 0, true),
        })
        {
            // The cell was made inactive, so its button can be active in the hierarchy only if
            // Refresh switches the cell on too. Package 5 matters for a card package but not for
            // diamonds.
            cell.Refresh(new() { type = type, cardPackageId = package, count = 3 });
            Assert.Equal((type, explained, "x3"), (type, cell.buttonCardTip.Object.ActiveInHierarchy, cell.textCount.Text));
        }
    });
}
