namespace Lockstep.Collision2D;

// The test of each pair of shape types.
public static partial class CollisionHelper
{
    /// <summary>Two types of shapes: each digit is an <see cref="EShape2D"/>, the lower one first.</summary>
    public enum ECollisionPair
    {
        Seg_Seg = 0x00,
        Seg_Ray = 0x01,
        Seg_Circle = 0x02,
        Seg_AABB = 0x03,
        Seg_OBB = 0x04,
        Seg_Polygon = 0x05,
        Ray_Ray = 0x11,
        Ray_Circle = 0x12,
        Ray_AABB = 0x13,
        Ray_OBB = 0x14,
        Ray_Polygon = 0x15,
        Circle_Circle = 0x22,
        Circle_AABB = 0x23,
        Circle_OBB = 0x24,
        Circle_Polygon = 0x25,
        AABB_AABB = 0x33,
        AABB_OBB = 0x34,
        AABB_Polygon = 0x35,
        OBB_OBB = 0x44,
        OBB_Polygon = 0x45,
        Polygon_Polygon = 0x55,
    }

    /// <summary>Whether two shapes overlap whose types come in the order of <see cref="ECollisionPair"/>.</summary>
    public delegate bool FuncCollisionDetected(
        CBaseShape col1,
        Transform2D trans1,
        CBaseShape col2,
        Transform2D trans2
    );

    private static readonly FuncCollisionDetected?[] tests = new FuncCollisionDetected?[
        (int)ECollisionPair.Polygon_Polygon + 1
    ];

    static CollisionHelper()
    {
        Add<CSegment, CSegment>(ECollisionPair.Seg_Seg, CheckSeg_Seg);
        Add<CSegment, CRay>(ECollisionPair.Seg_Ray, CheckSeg_Ray);
        Add<CSegment, CCircle>(ECollisionPair.Seg_Circle, CheckSeg_Circle);
        Add<CSegment, CAABB>(ECollisionPair.Seg_AABB, CheckSeg_AABB);
        Add<CSegment, COBB>(ECollisionPair.Seg_OBB, CheckSeg_OBB);
        Add<CSegment, CPolygon>(ECollisionPair.Seg_Polygon, CheckSeg_Polygon);
        Add<CRay, CRay>(ECollisionPair.Ray_Ray, CheckRay_Ray);
        Add<CRay, CCircle>(ECollisionPair.Ray_Circle, CheckRay_Circle);
        Add<CRay, CAABB>(ECollisionPair.Ray_AABB, CheckRay_AABB);
        Add<CRay, COBB>(ECollisionPair.Ray_OBB, CheckRay_OBB);
        Add<CRay, CPolygon>(ECollisionPair.Ray_Polygon, CheckRay_Polygon);
        Add<CCircle, CCircle>(ECollisionPair.Circle_Circle, CheckCircle_Circle);
        Add<CCircle, CAABB>(ECollisionPair.Circle_AABB, CheckCircle_AABB);
        Add<CCircle, COBB>(ECollisionPair.Circle_OBB, CheckCircle_OBB);
        Add<CCircle, CPolygon>(ECollisionPair.Circle_Polygon, CheckCircle_Polygon);
        Add<CAABB, CAABB>(ECollisionPair.AABB_AABB, CheckAABB_AABB);
        Add<CAABB, COBB>(ECollisionPair.AABB_OBB, CheckAABB_OBB);
        Add<CAABB, CPolygon>(ECollisionPair.AABB_Polygon, CheckAABB_Polygon);
        Add<COBB, COBB>(ECollisionPair.OBB_OBB, CheckOBB_OBB);
        Add<COBB, CPolygon>(ECollisionPair.OBB_Polygon, CheckOBB_Polygon);
        Add<CPolygon, CPolygon>(ECollisionPair.Polygon_Polygon, CheckPolygon_Polygon);
    }

    private static void Add<T1, T2>(ECollisionPair pair, Func<T1, T2, Transform2D, Transform2D, bool> check)
        where T1 : CBaseShape
        where T2 : CBaseShape =>
        tests[(int)pair] = (col1, trans1, col2, trans2) => check((T1)col1, (T2)col2, trans1, trans2);

    public static bool CheckCircle_Circle(CCircle col1, CCircle col2, Transform2D trans1, Transform2D trans2) =>
        Utils.TestCircleCircle(trans1.pos, col1.radius, trans2.pos, col2.radius);

    public static bool CheckCircle_AABB(CCircle col1, CAABB col2, Transform2D trans1, Transform2D trans2) =>
        Utils.TestCircleAABB(trans1.pos, col1.radius, trans2.pos, col2.radius, col2.size);

    public static bool CheckCircle_OBB(CCircle col1, COBB col2, Transform2D trans1, Transform2D trans2) =>
        Utils.TestCircleOBB(trans1.pos, col1.radius, trans2.pos, col2.radius, col2.size, col2.up);

    public static bool CheckAABB_AABB(CAABB col1, CAABB col2, Transform2D trans1, Transform2D trans2) =>
        Utils.TestAABBAABB(trans1.pos, col1.radius, col1.size, trans2.pos, col2.radius, col2.size);

    public static bool CheckAABB_OBB(CAABB col1, COBB col2, Transform2D trans1, Transform2D trans2) =>
        Utils.TestAABBOBB(trans1.pos, col1.radius, col1.size, trans2.pos, col2.radius, col2.size, col2.up);

    public static bool CheckOBB_OBB(COBB col1, COBB col2, Transform2D trans1, Transform2D trans2) =>
        Utils.TestOBBOBB(trans1.pos, col1.radius, col1.size, col1.up, trans2.pos, col2.radius, col2.size, col2.up);

    // Segments, rays and polygons overlap with nothing.

    public static bool CheckSeg_Seg(CSegment col1, CSegment col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckSeg_Ray(CSegment col1, CRay col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckSeg_Circle(CSegment col1, CCircle col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckSeg_AABB(CSegment col1, CAABB col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckSeg_OBB(CSegment col1, COBB col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckSeg_Polygon(CSegment col1, CPolygon col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckRay_Ray(CRay col1, CRay col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckRay_Circle(CRay col1, CCircle col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckRay_AABB(CRay col1, CAABB col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckRay_OBB(CRay col1, COBB col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckRay_Polygon(CRay col1, CPolygon col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckCircle_Polygon(CCircle col1, CPolygon col2, Transform2D trans1, Transform2D trans2) =>
        false;

    public static bool CheckAABB_Polygon(CAABB col1, CPolygon col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckOBB_Polygon(COBB col1, CPolygon col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckPolygon_Polygon(CPolygon col1, CPolygon col2, Transform2D trans1, Transform2D trans2) =>
        false;
}
