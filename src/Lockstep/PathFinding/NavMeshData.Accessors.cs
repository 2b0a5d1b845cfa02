/*
 * Reads and writes the fields directly, with no validation or copying: the arrays are shared with
 * the caller, and check later rewrites their contents in place.
 */
using Lockstep.Math;

namespace Lockstep.PathFinding;

// Methods that return the fields, for tools that call them.
public partial class NavMeshData
{
    public int[]? GetPathTriangles() => pathTriangles;

    public void setPathTriangles(int[]? value) => pathTriangles = value;

    public LVector3[]? GetPathVertices() => pathVertices;

    public void setPathVertices(LVector3[]? value) => pathVertices = value;

    public LFloat getStartX() => startX;

    public void setStartX(LFloat value) => startX = value;

    public LFloat getStartZ() => startZ;

    public void setStartZ(LFloat value) => startZ = value;

    public LFloat getEndX() => endX;

    public void setEndX(LFloat value) => endX = value;

    public LFloat getEndZ() => endZ;

    public void setEndZ(LFloat value) => endZ = value;

    public int getMapID() => mapID;

    public void setMapID(int value) => mapID = value;

    public LFloat getWidth() => width;

    /// <summary>
    /// Lasts only until check runs, which sets the width to the distance between startX and endX:
    /// 10 and -30 give 40.
    /// </summary>
    public void setWidth(LFloat value) => width = value;

    public LFloat getHeight() => height;

    /// <summary>
    /// Overwritten by check in the same way, from startZ and endZ.
    /// </summary>
    public void setHeight(LFloat value) => height = value;
}
