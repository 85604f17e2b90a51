/*
 * Stands in for the view in tests and keeps a line of text for each call, so that a test can read
 * what the board asked for and in which order. Apart from the bag's area, the merge question and
 * PlayCollect, an override writes its line through Note and then passes the same arguments,
 * callbacks included, to the base class. CallsOf picks the lines of one operation out again. A
 * test also plays the player's part here: it sets OverBag before a drop and calls Yes or No after
 * a question.
 */
using System.Globalization;
using System.Numerics;
using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>Writes down what the board tells its view: the name of the operation and its values, without what runs afterwards.</summary>
public sealed class RecordingMergeView : MergeView
{
    /// <summary>
    /// It grows until somebody clears it, as BoardPlayer does before each step. CallsOf reads it
    /// only while its result is walked through, so a call noted in the middle of that would throw.
    /// </summary>
    public List<string> Calls { get; } = [];

    /// <summary>Whether a drop counts as one on the button of the bag.</summary>
    public bool OverBag { get; set; }

    // What the player can answer to the last question.

    public Action Yes { get; private set; } = static () => { };
    /// <summary>
    /// Does nothing until a question was asked, so it can be called at any time. An answer stays in
    /// place after its use, until the next question replaces it.
    /// </summary>
    public Action No { get; private set; } = static () => { };

    /// <summary>The values of all calls of an operation, one after another.</summary>
    public IEnumerable<string> CallsOf(string operation) =>
        Calls.Where(call => call.Split(' ')[0] == operation).Select(call => call[operation.Length..].TrimStart());

    /// <summary>
    /// The place on the screen is ignored, and the question leaves no line. Only OverBag decides.
    /// </summary>
    public override bool IsInBagBtnArea(Vector2 screen) => OverBag;
    /// <summary>
    /// Neither noted nor passed to the base class. The merge waits until the test calls one of the
    /// two.
    /// </summary>
    public override void AskToMerge(Action yes, Action no) => (Yes, No) = (yes, no);

    /// <summary>
    /// The line is written before the base class runs. Calls that the base class makes in turn
    /// therefore come after the one that caused them.
    /// </summary>
    public override void ShowView(Action? onComplete)
    {
        Note(nameof(ShowView));
        base.ShowView(onComplete);
    }

    /// <summary>
    /// Booleans are written as True and False, so this gives "HideView True" or "HideView False".
    /// </summary>
    public override void HideView(bool showHud, Action? onComplete)
    {
        Note(nameof(HideView), showHud);
        base.HideView(showHud, onComplete);
    }

    /// <summary>
    /// Ends here, without the base class. The last need, number 0, taken from the bag gives
    /// "PlayCollect 0 from the bag last". The task itself is left out.
    /// </summary>
    public override void PlayCollect(int needIndex, MergeTask.TaskItem task, Position cell, bool fromBag, bool isLast) =>
        Note(nameof(PlayCollect), $"{needIndex} {(fromBag ? "from the bag" : cell)}{(isLast ? " last" : "")}");

    public override void RefreshArea()
    {
        Note(nameof(RefreshArea));
        base.RefreshArea();
    }

    public override void RefreshItem(Position cell)
    {
        Note(nameof(RefreshItem), cell);
        base.RefreshItem(cell);
    }

    /// <summary>
    /// Shares its name with the overload for a cell, so CallsOf returns both kinds, each in its own
    /// form. If the base class leads one to the other, both are noted.
    /// </summary>
    public override void RefreshItem(int x, int y)
    {
        Note(nameof(RefreshItem), x, y);
        base.RefreshItem(x, y);
    }

    public override void RefreshBg()
    {
        Note(nameof(RefreshBg));
        base.RefreshBg();
    }

    public override void RefreshSelectFrame(Position cell, bool hideFrame)
    {
        Note(nameof(RefreshSelectFrame), cell, hideFrame);
        base.RefreshSelectFrame(cell, hideFrame);
    }

    public override void RefreshRewardItems()
    {
        Note(nameof(RefreshRewardItems));
        base.RefreshRewardItems();
    }

    public override void RefreshSkin()
    {
        Note(nameof(RefreshSkin));
        base.RefreshSkin();
    }

    public override void OnItemCountChange()
    {
        Note(nameof(OnItemCountChange));
        base.OnItemCountChange();
    }

    /// <summary>
    /// Times are written in the constant format: 90 seconds are 00:01:30.
    /// </summary>
    public override void UpdateBlockCd(int x, int y, TimeSpan left, TimeSpan autoLeft)
    {
        Note(nameof(UpdateBlockCd), x, y, left, autoLeft);
        base.UpdateBlockCd(x, y, left, autoLeft);
    }

    /// <summary>
    /// A vector is written with a blank inside, such as &lt;1.5, 2&gt;. Splitting a line at blanks
    /// therefore doesn't give one part for each value.
    /// </summary>
    public override void MoveSelectBlock(Position cell, Vector2 screen)
    {
        Note(nameof(MoveSelectBlock), cell, screen);
        base.MoveSelectBlock(cell, screen);
    }

    public override void MoveSelectBlock(Position from, Position to)
    {
        Note(nameof(MoveSelectBlock), from, to);
        base.MoveSelectBlock(from, to);
    }

    public override void ResetSelectBlock(Position cell, bool refresh)
    {
        Note(nameof(ResetSelectBlock), cell, refresh);
        base.ResetSelectBlock(cell, refresh);
    }

    public override void ExchangeBlock(Position cell1, Position cell2)
    {
        Note(nameof(ExchangeBlock), cell1, cell2);
        base.ExchangeBlock(cell1, cell2);
    }

    /// <summary>
    /// Of the two callbacks nothing is noted, but both must reach the base class, or what waits for
    /// the product would never go on.
    /// </summary>
    public override void RefreshProduce(Position from, Position to, Action? onFinish, Action? onFirstFinish)
    {
        Note(nameof(RefreshProduce), from, to);
        base.RefreshProduce(from, to, onFinish, onFirstFinish);
    }

    public override void MergeReward(Position from, Position to)
    {
        Note(nameof(MergeReward), from, to);
        base.MergeReward(from, to);
    }

    public override void AddItemToMergeArea(int mergeId, Position cell)
    {
        Note(nameof(AddItemToMergeArea), mergeId, cell);
        base.AddItemToMergeArea(mergeId, cell);
    }

    /// <summary>
    /// The item is turned into text at once, so the line keeps what it was at the time of the call
    /// even if the item changes later.
    /// </summary>
    public override void MergeItem(Position cell, MergeItem item)
    {
        Note(nameof(MergeItem), cell, item);
        base.MergeItem(cell, item);
    }

    public override void CollectItem(MergeData.CollectItem config, Position cell)
    {
        Note(nameof(CollectItem), config, cell);
        base.CollectItem(config, cell);
    }

    /// <summary>
    /// The type is written by its name, such as MergeItem, and not as a number.
    /// </summary>
    public override void PlayCollectResEffect(Position cell, MergeReward.RewardType type, int count, Action? onComplete, Action? onStart)
    {
        Note(nameof(PlayCollectResEffect), cell, type, count);
        base.PlayCollectResEffect(cell, type, count, onComplete, onStart);
    }

    public override void PlayUnlockGrid(Position cell)
    {
        Note(nameof(PlayUnlockGrid), cell);
        base.PlayUnlockGrid(cell);
    }

    public override void PlayUnlockLevel(int x, int y)
    {
        Note(nameof(PlayUnlockLevel), x, y);
        base.PlayUnlockLevel(x, y);
    }

    public override void PlayContainerCdStart(int x, int y)
    {
        Note(nameof(PlayContainerCdStart), x, y);
        base.PlayContainerCdStart(x, y);
    }

    public override void PlayContainerCdEnd(int x, int y)
    {
        Note(nameof(PlayContainerCdEnd), x, y);
        base.PlayContainerCdEnd(x, y);
    }

    public override void PlayGiftOpenEnd(int x, int y)
    {
        Note(nameof(PlayGiftOpenEnd), x, y);
        base.PlayGiftOpenEnd(x, y);
    }

    public override void PlayChangeContainerBagItem(int x, int y)
    {
        Note(nameof(PlayChangeContainerBagItem), x, y);
        base.PlayChangeContainerBagItem(x, y);
    }

    /// <summary>
    /// CallsOf compares the whole first word, so these lines don't turn up among those of
    /// RefreshProduce.
    /// </summary>
    public override void RefreshProduceCard(Position cell)
    {
        Note(nameof(RefreshProduceCard), cell);
        base.RefreshProduceCard(cell);
    }

    public override void PlayBlockClickAnim(int x, int y)
    {
        Note(nameof(PlayBlockClickAnim), x, y);
        base.PlayBlockClickAnim(x, y);
    }

    public override void PlayBlockAnimation(int x, int y, string clip)
    {
        Note(nameof(PlayBlockAnimation), x, y, clip);
        base.PlayBlockAnimation(x, y, clip);
    }

    /// <summary>
    /// Numbers are written in the invariant culture: a half is 0.5 on any machine, and never 0,5.
    /// </summary>
    public override void SetMergeItemAlpha(int x, int y, float alpha)
    {
        Note(nameof(SetMergeItemAlpha), x, y, alpha);
        base.SetMergeItemAlpha(x, y, alpha);
    }

    public override void PlayEffect(string effect, Position cell, Vector3 scale, float delay)
    {
        Note(nameof(PlayEffect), effect, cell, scale, delay);
        base.PlayEffect(effect, cell, scale, delay);
    }

    /// <summary>
    /// The parts follow the order of the parameters, with above and asAnimation as the last two.
    /// </summary>
    public override void PlayBlockEffect(int x, int y, string effect, bool above, bool asAnimation, Action? onComplete)
    {
        Note(nameof(PlayBlockEffect), x, y, effect, above, asAnimation);
        base.PlayBlockEffect(x, y, effect, above, asAnimation, onComplete);
    }

    public override void HideBlockEffect(int x, int y)
    {
        Note(nameof(HideBlockEffect), x, y);
        base.HideBlockEffect(x, y);
    }

    /// <summary>
    /// Noted for a refusal too, so a test has to look at the value and not only for the call.
    /// </summary>
    public override void OnPushToBag(bool success)
    {
        Note(nameof(OnPushToBag), success);
        base.OnPushToBag(success);
    }

    public override void OnAreaFull()
    {
        Note(nameof(OnAreaFull));
        base.OnAreaFull();
    }

    public override void OnAreaNotFull()
    {
        Note(nameof(OnAreaNotFull));
        base.OnAreaNotFull();
    }

    /// <summary>
    /// The key is noted as it came, so tests don't depend on the text that a player would read.
    /// </summary>
    public override void ShowTips(string key)
    {
        Note(nameof(ShowTips), key);
        base.ShowTips(key);
    }

    /// <summary>
    /// A missing animation or sound becomes an empty part, and its blank remains. With neither, the
    /// line ends in two blanks, which CallsOf keeps since it trims only the front.
    /// </summary>
    public override void ShowBlockTips(string icon, Position cell, string? blockAnimation, string? sound)
    {
        Note(nameof(ShowBlockTips), icon, cell, blockAnimation, sound);
        base.ShowBlockTips(icon, cell, blockAnimation, sound);
    }

    public override void ShowTranslatorTip(Position cell, int materialId)
    {
        Note(nameof(ShowTranslatorTip), cell, materialId);
        base.ShowTranslatorTip(cell, materialId);
    }

    public override void PlayMergeTipEffect(Finger finger)
    {
        Note(nameof(PlayMergeTipEffect), finger);
        base.PlayMergeTipEffect(finger);
    }

    /// <summary>
    /// Lines of a finger and of a cell have the same first word, so a test can tell them apart only
    /// by the values.
    /// </summary>
    public override void PlayMergeTipEffect(Position cell)
    {
        Note(nameof(PlayMergeTipEffect), cell);
        base.PlayMergeTipEffect(cell);
    }

    public override void StopMergeTipEffect()
    {
        Note(nameof(StopMergeTipEffect));
        base.StopMergeTipEffect();
    }

    public override void ResetHelpTime()
    {
        Note(nameof(ResetHelpTime));
        base.ResetHelpTime();
    }

    public override void ResetHelpPos()
    {
        Note(nameof(ResetHelpPos));
        base.ResetHelpPos();
    }

    public override void ProcessHelp()
    {
        Note(nameof(ProcessHelp));
        base.ProcessHelp();
    }

    /// <summary>
    /// Without values the line is the bare name. CallsOf then gives an empty string for each call,
    /// which is enough to count them.
    /// </summary>
    public override void HideHelp()
    {
        Note(nameof(HideHelp));
        base.HideHelp();
    }

    public override void PlayContainerHelp(int x, int y, bool loop)
    {
        Note(nameof(PlayContainerHelp), x, y, loop);
        base.PlayContainerHelp(x, y, loop);
    }

    public override void StopBlockAgile(int x, int y)
    {
        Note(nameof(StopBlockAgile), x, y);
        base.StopBlockAgile(x, y);
    }

    public override void PlayContainerIdleEffect()
    {
        Note(nameof(PlayContainerIdleEffect));
        base.PlayContainerIdleEffect();
    }

    /// <summary>
    /// Switching on and off are separate lines, so their order shows whether the mask was left on.
    /// </summary>
    public override void SetMergeMaskActive(bool active)
    {
        Note(nameof(SetMergeMaskActive), active);
        base.SetMergeMaskActive(active);
    }

    /// <summary>
    /// Joins the name and the values with single blanks. The name has to come first and contain no
    /// blank, because CallsOf takes everything up to the first one as the name. Null becomes an
    /// empty string.
    /// </summary>
    void Note(string operation, params object?[] values) =>
        Calls.Add(string.Join(' ', values.Select(static value => Convert.ToString(value, CultureInfo.InvariantCulture)).Prepend(operation)));
}
