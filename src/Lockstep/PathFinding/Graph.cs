using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>A directed connection from one node of a graph to another.</summary>
public interface Connection<N>
{
    LFloat GetCost();
    N GetFromNode();
    N GetToNode();
}

/// <summary>A graph of nodes numbered from 0. The order of connections decides between paths of equal cost.</summary>
public interface IndexedGraph<N>
{
    List<Connection<N>> GetConnections(N fromNode);
    int GetIndex(N node);
    int GetNodeCount();
    IReadOnlyList<N> GetNodes();
}

/// <summary>Estimates the cost of the path between two nodes.</summary>
public interface Heuristic<N>
{
    LFloat Estimate(N node, N endNode);
}
