namespace Pebblewick;

/// <summary>
/// Numbers on the leaves of a fixed tree, summed up to its root. Nodes are called by their way from there, such as "NewItem.Box". What
/// comes and goes by itself counts in <see cref="RedDotRemind"/>.
/// </summary>
public sealed class RedDotSystem
{
    public sealed class RedDotNode(string nodeName, RedDotNode? parent)
    {
        internal readonly Dictionary<string, RedDotNode> Children = [];
        internal Action<RedDotNode>? NumChangeFunc;
        bool m_hasToldSum;

        public string nodeName { get; } = nodeName;

        /// <summary>The number of a leaf as it was set, of all others the sum below.</summary>
        public int pointNum { get; private set; }

        /// <summary>Tells it also when it was the same before.</summary>
        internal void SetRedPointNum(int number)
        {
            pointNum = number;
            NumChangeFunc?.Invoke(this);
            parent?.Sum();
        }

        /// <summary>Adds up the numbers below. The first time, it also tells a sum of 0.</summary>
        internal void Sum()
        {
            int sum = Children.Values.Sum(static child => child.pointNum);
            if (sum == pointNum && m_hasToldSum)
                return;
            m_hasToldSum = true;
            SetRedPointNum(sum);
        }
    }

    readonly RedDotNode m_root;

    /// <param name="tree">The root first.</param>
    public RedDotSystem(params ReadOnlySpan<string> tree)
    {
        m_root = new(tree[0], null);
        foreach (string node in tree)
            AddNewRedPointToTree(node);
    }

    public void AddNewRedPointToTree(string strNode)
    {
        string[] way = strNode.Split('.');
        if (way[0] != m_root.nodeName)
        {
            GameDebug.LogError(nameof(RedDotSystem), $"RedPointTree Root Node Error:{way[0]}");
            return;
        }
        RedDotNode node = m_root;
        foreach (string name in way[1..])
        {
            if (!node.Children.TryGetValue(name, out RedDotNode? child))
                node.Children.Add(name, child = new(name, node));
            node = child;
        }
    }

    /// <summary>Removes a node with all below it, whose numbers no longer count.</summary>
    public void RemoveRedPointFromTree(string strNode)
    {
        if (strNode == m_root.nodeName)
            GameDebug.LogError(nameof(RedDotSystem), "You Are Trying To Delete Root!");
        else if (Find(strNode) is { } node && Find(strNode[..strNode.LastIndexOf('.')]) is { } parent)
        {
            parent.Children.Remove(node.nodeName);
            parent.Sum();
        }
    }

    public void SetInvoke(string strNode, int rpNum)
    {
        if (Find(strNode) is not { } node)
            return;
        if (node.Children.Count > 0)
            GameDebug.LogError(nameof(RedDotSystem), "Only Can Set Leaf Nodes!");
        else
            node.SetRedPointNum(rpNum);
    }

    /// <summary>Sets who hears of a node's number, in place of an earlier listener.</summary>
    public void SetRedPointNodeCallBack(string strNode, Action<RedDotNode> callBack)
    {
        if (Find(strNode) is { } node)
            node.NumChangeFunc = callBack;
    }

    RedDotNode? Find(string strNode)
    {
        string[] way = strNode.Split('.');
        if (way[0] != m_root.nodeName)
        {
            GameDebug.LogError(nameof(RedDotSystem), $"Get Wrong Root Node! Current Is {way[0]}");
            return null;
        }
        RedDotNode? node = m_root;
        foreach (string name in way[1..])
        {
            if (!node.Children.TryGetValue(name, out node))
            {
                GameDebug.LogError(nameof(RedDotSystem), $"Does Not Contains Child Node: {name}");
                return null;
            }
        }
        return node;
    }
}
