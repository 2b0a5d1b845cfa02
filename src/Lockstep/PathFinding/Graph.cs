using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>A way from one node of a graph to another.</summary>
public interface Connection<N>
{
    LFloat GetCost();
    N GetFromNode();
    N GetToNode();
}

/// <summary>Nodes with numbers from 0 on and the connections that leave them. Their order decides between equal ways.</summary>
public interface IndexedGraph<N>
{
    List<Connection<N>> GetConnections(N fromNode);
    int GetIndex(N node);
    int GetNodeCount();
    IReadOnlyList<N> GetNodes();
}

/// <summary>Guesses what the way between two nodes costs.</summary>
public interface Heuristic<N>
{
    LFloat Estimate(N node, N endNode);
}
