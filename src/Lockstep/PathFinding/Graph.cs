using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>A directed connection from one node of a graph to another.</summary>
public interface Connection<N>
{
    LFloat GetCost();
    N GetFromNode();
    N GetToNode();
}

/// <summary>Nodes and their connections, whose order decides between paths of equal cost.</summary>
public interface Graph<N>
{
    List<Connection<N>> GetConnections(N fromNode);
}

/// <summary>A graph of nodes numbered from 0.</summary>
public interface IndexedGraph<N> : Graph<N>
{
    int GetIndex(N node);
    int GetNodeCount();
    IReadOnlyList<N> GetNodes();
}

/// <summary>What a search fills: the nodes or the connections of a path, in order.</summary>
public interface GraphPath<T>
{
    int GetCount();
    T Get(int index);
    void Add(T node);
    void Clear();
    void reverse();
}

/// <summary>Estimates the cost of the path between two nodes.</summary>
public interface Heuristic<N>
{
    LFloat Estimate(N node, N endNode);
}
