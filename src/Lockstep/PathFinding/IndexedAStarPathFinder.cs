using Lockstep.Logging;
using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>A* search on a graph, which must not change after this was created.</summary>
public class IndexedAStarPathFinder<N>
    where N : class
{
    /// <summary>A node with its steps, and what the search <see cref="searchId"/> found out about it.</summary>
    private sealed class NodeRecord(N node) : Node
    {
        public readonly N node = node;
        public Step[] steps = [];

        /// <summary>By which the node was reached; null at the start.</summary>
        public Connection<N>? connection;
        public LFloat costSoFar;
        public bool isOpen;
        public long searchId;
    }

    /// <summary>A copy of a connection's data, since reading the objects of a large graph is slow.</summary>
    private readonly record struct Step(NodeRecord To, LFloat Cost, Connection<N> Connection);

    /// <summary>Statistics of the last search.</summary>
    public struct Metrics
    {
        /// <summary>How many connections were looked at.</summary>
        public int VisitedNodes;
        public int OpenListAdditions;
        public int OpenListPeak;
    }

    private readonly IndexedGraph<N> graph;
    private readonly NodeRecord[] records;
    private readonly NodeBinaryHeap<NodeRecord> openList = new();
    private long searchId;
    private Metrics work;

    public IndexedAStarPathFinder(IndexedGraph<N> graph)
    {
        this.graph = graph;
        records = [.. graph.GetNodes().Select(node => new NodeRecord(node))];
        foreach (NodeRecord record in records)
        {
            record.steps =
            [
                .. graph
                    .GetConnections(record.node)
                    .Select(connection => new Step(RecordOf(connection.GetToNode()), connection.GetCost(), connection)),
            ];
        }
    }

    public Metrics metrics => work;

    /// <summary>Fills <paramref name="outPath"/> with the connections to cross; false if there is no path.</summary>
    public bool SearchPath(N? startNode, N? endNode, Heuristic<N> heuristic, GraphPath<Connection<N>> outPath)
    {
        if (startNode == null || endNode == null)
        {
            Debug.LogError(startNode == null ? "起点坐标不在寻路层中" : "终点坐标不在寻路层中");
            return false;
        }
        NodeRecord end = RecordOf(endNode);
        if (!Search(RecordOf(startNode), end, heuristic))
            return false;
        outPath.Clear();
        for (NodeRecord record = end; record.connection != null; record = RecordOf(record.connection.GetFromNode()))
            outPath.Add(record.connection);
        outPath.reverse();
        return true;
    }

    /// <summary>The same search; fills <paramref name="outPath"/> with the nodes, both ends included.</summary>
    public bool SearchNodePath(N startNode, N endNode, Heuristic<N> heuristic, GraphPath<N> outPath)
    {
        NodeRecord record = RecordOf(endNode);
        if (!Search(RecordOf(startNode), record, heuristic))
            return false;
        outPath.Clear();
        for (; record.connection != null; record = RecordOf(record.connection.GetFromNode()))
            outPath.Add(record.node);
        outPath.Add(startNode);
        outPath.reverse();
        return true;
    }

    private NodeRecord RecordOf(N node) => records[graph.GetIndex(node)];

    private bool Search(NodeRecord start, NodeRecord end, Heuristic<N> heuristic)
    {
        work = default;
        searchId++;
        openList.Clear();
        Open(start, null, LFloat.zero, heuristic.Estimate(start.node, end.node));
        while (openList.size > 0)
        {
            NodeRecord current = openList.Pop();
            current.isOpen = false;
            if (current == end)
                return true;
            foreach (Step step in current.steps)
                Visit(step, current.costSoFar + step.Cost, end, heuristic);
        }
        return false;
    }

    private void Visit(Step step, LFloat cost, NodeRecord end, Heuristic<N> heuristic)
    {
        work.VisitedNodes++;
        NodeRecord record = step.To;
        if (record.searchId != searchId)
        {
            Open(record, step.Connection, cost, heuristic.Estimate(record.node, end.node));
            return;
        }
        if (record.costSoFar <= cost)
            return;
        if (record.isOpen)
            openList.Remove(record);
        Open(record, step.Connection, cost, record.value - record.costSoFar);
    }

    private void Open(NodeRecord record, Connection<N>? connection, LFloat cost, LFloat estimate)
    {
        record.searchId = searchId;
        record.connection = connection;
        record.costSoFar = cost;
        record.isOpen = true;
        openList.Add(record, cost + estimate);
        work.OpenListAdditions++;
        work.OpenListPeak = LMath.Max(work.OpenListPeak, openList.size);
    }
}
