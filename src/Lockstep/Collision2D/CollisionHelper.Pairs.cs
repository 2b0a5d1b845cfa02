/*
 * Picks the overlap test for two shapes by their types. CheckPair packs both type ids into one
 * key, casts the shapes to the types that the key names, and passes shapes and transforms on in
 * the same order. CheckCollision in this class puts the lower type first and swaps the transforms
 * along with the shapes, so one method per unordered pair is enough. Pairs made of circles and the
 * two kinds of boxes go on to Utils with positions from the transforms and measures from the
 * shapes; the other tests return a constant.
 */
namespace Lockstep.Collision2D;

// The test of each pair of shape types.
public static partial class CollisionHelper
{
    /// <summary>Two types of shapes: each digit is an <see cref="EShape2D"/>, the lower one first.</summary>
    public enum ECollisionPair
    {
        /// <summary>
        /// The key is the first type &lt;&lt; 4 | the second, so a circle (2) with an OBB (4) gives
        /// 2 &lt;&lt; 4 | 4 = 0x24, Circle_OBB. These digits must stay equal to the numbers of
        /// EShape2D, or CheckPair takes the wrong arm and its casts throw.
        /// </summary>
        Seg_Seg = 0x00,
        Seg_Ray = 0x01,
        Seg_Circle = 0x02,
        Seg_AABB = 0x03,
        Seg_OBB = 0x04,
        Seg_Polygon = 0x05,
        /// <summary>
        /// There is no 0x10: a ray given before a segment is swapped by CheckCollision and arrives
        /// as 0x01.
        /// </summary>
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
        /// <summary>
        /// A key without a member, such as 0x42 from shapes in the wrong order, falls to the last
        /// arm of CheckPair and counts as no overlap; nothing is thrown.
        /// </summary>
        Polygon_Polygon = 0x55,
    }

    /// <summary>Whether two shapes overlap. The type of the first mustn't come after that of the second.</summary>
    private static bool CheckPair(CBaseShape a, Transform2D transA, CBaseShape b, Transform2D transB) =>
        (ECollisionPair)((int)a.TypeId << 4 | (int)b.TypeId) switch
        {
            ECollisionPair.Seg_Seg => CheckSeg_Seg((CSegment)a, (CSegment)b, transA, transB),
            ECollisionPair.Seg_Ray => CheckSeg_Ray((CSegment)a, (CRay)b, transA, transB),
            ECollisionPair.Seg_Circle => CheckSeg_Circle((CSegment)a, (CCircle)b, transA, transB),
            ECollisionPair.Seg_AABB => CheckSeg_AABB((CSegment)a, (CAABB)b, transA, transB),
            ECollisionPair.Seg_OBB => CheckSeg_OBB((CSegment)a, (COBB)b, transA, transB),
            ECollisionPair.Seg_Polygon => CheckSeg_Polygon((CSegment)a, (CPolygon)b, transA, transB),
            ECollisionPair.Ray_Ray => CheckRay_Ray((CRay)a, (CRay)b, transA, transB),
            ECollisionPair.Ray_Circle => CheckRay_Circle((CRay)a, (CCircle)b, transA, transB),
            ECollisionPair.Ray_AABB => CheckRay_AABB((CRay)a, (CAABB)b, transA, transB),
            ECollisionPair.Ray_OBB => CheckRay_OBB((CRay)a, (COBB)b, transA, transB),
            ECollisionPair.Ray_Polygon => CheckRay_Polygon((CRay)a, (CPolygon)b, transA, transB),
            ECollisionPair.Circle_Circle => CheckCircle_Circle((CCircle)a, (CCircle)b, transA, transB),
            ECollisionPair.Circle_AABB => CheckCircle_AABB((CCircle)a, (CAABB)b, transA, transB),
            ECollisionPair.Circle_OBB => CheckCircle_OBB((CCircle)a, (COBB)b, transA, transB),
            ECollisionPair.Circle_Polygon => CheckCircle_Polygon((CCircle)a, (CPolygon)b, transA, transB),
            ECollisionPair.AABB_AABB => CheckAABB_AABB((CAABB)a, (CAABB)b, transA, transB),
            ECollisionPair.AABB_OBB => CheckAABB_OBB((CAABB)a, (COBB)b, transA, transB),
            ECollisionPair.AABB_Polygon => CheckAABB_Polygon((CAABB)a, (CPolygon)b, transA, transB),
            ECollisionPair.OBB_OBB => CheckOBB_OBB((COBB)a, (COBB)b, transA, transB),
            ECollisionPair.OBB_Polygon => CheckOBB_Polygon((COBB)a, (CPolygon)b, transA, transB),
            ECollisionPair.Polygon_Polygon => CheckPolygon_Polygon((CPolygon)a, (CPolygon)b, transA, transB),
            _ => false,
        };

    /// <summary>
    /// The transforms supply only the centres. The radii are taken from the shapes as they are.
    /// </summary>
    public static bool CheckCircle_Circle(CCircle col1, CCircle col2, Transform2D trans1, Transform2D trans2) =>
        Utils.TestCircleCircle(trans1.pos, col1.radius, trans2.pos, col2.radius);

    public static bool CheckCircle_AABB(CCircle col1, CAABB col2, Transform2D trans1, Transform2D trans2) =>
        Utils.TestCircleAABB(trans1.pos, col1.radius, trans2.pos, col2.radius, col2.size);

    /// <summary>
    /// The box is turned by its own up, not by trans2. Its radius has to fit its size: for a query
    /// box, CheckCollision sets it to the length of the half size, so (3, 4) gives about 5.
    /// </summary>
    public static bool CheckCircle_OBB(CCircle col1, COBB col2, Transform2D trans1, Transform2D trans2) =>
        Utils.TestCircleOBB(trans1.pos, col1.radius, trans2.pos, col2.radius, col2.size, col2.up);

    /// <summary>
    /// No direction is passed for either box, as both lie along the axes.
    /// </summary>
    public static bool CheckAABB_AABB(CAABB col1, CAABB col2, Transform2D trans1, Transform2D trans2) =>
        Utils.TestAABBAABB(trans1.pos, col1.radius, col1.size, trans2.pos, col2.radius, col2.size);

    /// <summary>
    /// Only the second box has a direction, so the two can't change places here.
    /// </summary>
    public static bool CheckAABB_OBB(CAABB col1, COBB col2, Transform2D trans1, Transform2D trans2) =>
        Utils.TestAABBOBB(trans1.pos, col1.radius, col1.size, trans2.pos, col2.radius, col2.size, col2.up);

    /// <summary>
    /// Each box brings its own up, so both can be turned independently.
    /// </summary>
    public static bool CheckOBB_OBB(COBB col1, COBB col2, Transform2D trans1, Transform2D trans2) =>
        Utils.TestOBBOBB(trans1.pos, col1.radius, col1.size, col1.up, trans2.pos, col2.radius, col2.size, col2.up);

    // Segments, rays and polygons overlap with nothing, on every client.

    public static bool CheckSeg_Seg(CSegment col1, CSegment col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckSeg_Ray(CSegment col1, CRay col2, Transform2D trans1, Transform2D trans2) => false;

    /// <summary>
    /// A circle tested against a segment ends here too, since CheckCollision swaps the two.
    /// </summary>
    public static bool CheckSeg_Circle(CSegment col1, CCircle col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckSeg_AABB(CSegment col1, CAABB col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckSeg_OBB(CSegment col1, COBB col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckSeg_Polygon(CSegment col1, CPolygon col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckRay_Ray(CRay col1, CRay col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckRay_Circle(CRay col1, CCircle col2, Transform2D trans1, Transform2D trans2) => false;

    /// <summary>
    /// CollisionSystem.Raycast doesn't come through here. It asks the tree of a layer type, which
    /// is why rays can hit there although this is false.
    /// </summary>
    public static bool CheckRay_AABB(CRay col1, CAABB col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckRay_OBB(CRay col1, COBB col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckRay_Polygon(CRay col1, CPolygon col2, Transform2D trans1, Transform2D trans2) => false;

    /// <summary>
    /// In a prefab with several parts, false only rules out this part. The loops in CheckCollision
    /// go on, so a circle beside the polygon can still make the contact.
    /// </summary>
    public static bool CheckCircle_Polygon(CCircle col1, CPolygon col2, Transform2D trans1, Transform2D trans2) =>
        false;

    public static bool CheckAABB_Polygon(CAABB col1, CPolygon col2, Transform2D trans1, Transform2D trans2) => false;

    public static bool CheckOBB_Polygon(COBB col1, CPolygon col2, Transform2D trans1, Transform2D trans2) => false;

    /// <summary>
    /// Needed as an arm of its own only for the key 0x55; the result equals that of the last arm.
    /// </summary>
    public static bool CheckPolygon_Polygon(CPolygon col1, CPolygon col2, Transform2D trans1, Transform2D trans2) =>
        false;
}
