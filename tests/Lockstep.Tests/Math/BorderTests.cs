/*
 * Checks the ways into and out of the fixed-point types: between plane and space, from and to the
 * engine's float types, and through JSON. Expected values are often raw, with 10000 units to one,
 * because a result that is off by a single unit counts as an error. Most tests convert there and
 * back or compare with a number worked out by hand.
 */
using Engine;
using Lockstep.Math;
using Lockstep.UnsafeCollision2D;
using Lockstep.Util;
using Newtonsoft.Json;

/// <summary>Conversions between the simulation's numbers and other types and formats.</summary>
public class BorderTests
{
    [Fact]
    public void PlanesAndSpaceChangeIntoEachOther()
    {
        var point = new LVector2(1, 2);
        // The plane's y becomes the z of space, and the height is 0 unless it is given.
        Assert.Equal(new LVector3(1, 0, 2), point.ToLVector3());
        Assert.Equal(new LVector3(1, 7, 2), point.ToLVector3(7));
        Assert.Equal(new LVector2(1, 3), new LVector3(1, 2, 3).ToLVector2XZ());
        // Quarter turns in the plane: right is (y, -x) and left is (-y, x).
        Assert.Equal(new LVector2(2, -1), point.RightVec());
        Assert.Equal(new LVector2(-2, 1), point.LeftVec());
    }

    /// <summary>
    /// The two ways differ only below zero: -1.5 is cut to -1 but floored to -2.
    /// </summary>
    [Fact]
    public void WholePartsAreCutOrFloored()
    {
        var point = new LVector2(-1.5, 2.9);
        Assert.Equal(new LVector2Int(-1, 2), point.ToLVector2Int());
        Assert.Equal(new LVector2Int(-2, 2), point.Floor());
    }

    [Fact]
    public void EngineValuesComeAndGo()
    {
        LVector3 entered = new Vector3(2.3f, 0.00005f, 1234.5678f).ToLVector3();
        // 0.00005 is half a raw unit and is cut to 0; 1234.5678 ends in 7 because the product is
        // taken in single precision.
        Assert.Equal(LVector3.FromRaw(23000, 0, 12345677), entered);
        Assert.Equal(new LVector2(entered.x, entered.z), new Vector3(2.3f, 9f, 1234.5678f).ToLVector2XZ());

        Vector3 left = new LVector3(1, LFloat.half, -2).ToVector3();
        Assert.Equal((1f, 0.5f, -2f), (left.x, left.y, left.z));
        Assert.Equal(new Rect(1f, 2f, 3f, 4f), new LRect(1, 2, 3, 4).ToRect());

        LQuaternion turn = new Quaternion(0f, 0.70710677f, 0f, 0.70710677f).ToLQuaternion();
        Assert.Equal(7071, turn.y._val);
        Assert.Equal(0.7071f, turn.ToQuaternion().w);

        LVector3[] points = [LVector3.one, new LVector3(-2, 0, LFloat.half)];
        Assert.Equal(points, points.ToVecArray().ToLVecArray());
    }

    /// <summary>
    /// The angle counts from the y axis towards x, so (1, 0) is 90 degrees and (-1, 0) is -90. The
    /// expected values keep the error of a few raw units, such as 180.0002 for straight back, so a
    /// more exact formula would fail here.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 900000)]
    [InlineData(0, 1, -2)]
    [InlineData(-1, 0, -900004)]
    [InlineData(0, -1, 1800002)]
    public void FacingsInDegrees(int x, int z, long degrees) => Assert.Equal(degrees, new LVector2(x, z).ToDeg()._val);

    [Fact]
    public void ACurveDocumentHoldsRawValues()
    {
        const string text =
            """{"curveItems":[{"id":"2024-01-01","points":[{"x":15000,"y":0,"z":-2500},{"x":1,"y":2,"z":3}]}]}""";
        LCurveItems curves = JsonUtil.ToObject<LCurveItems>(text);
        LCurveItem curve = Assert.Single(curves.curveItems!);
        // The id looks like a date but must stay the text it was.
        Assert.Equal("2024-01-01", curve.id);
        Assert.Equal(LVector3.FromRaw(15000, 0, -2500), curve.points![0].ToLVector3());
        // Writing must restore the same text, so the order of the properties and the lack of
        // spaces count.
        Assert.Equal(text, curves.ToJson());
    }

    [Fact]
    public void JsonNumbers()
    {
        // A whole number is taken as the raw value, so 15000 and 1.5 both mean one and a half.
        Assert.Equal(int.MinValue, JsonUtil.ToObject<LFloat>("-2147483648")._val);
        Assert.Equal(15000, JsonUtil.ToObject<LFloat>("1.5")._val); // authors may write the number itself
        // Raw values in JSON must fit 32 bits although LFloat holds 64: one above int.MaxValue is
        // refused, not wrapped.
        foreach (string number in (string[])["2147483648", "1e999", "-1e300", "NaN", "Infinity"])
            Assert.Throws<JsonSerializationException>(() => JsonUtil.ToObject<LFloat>(number));
        Assert.Throws<JsonSerializationException>(() => JsonUtil.ToObject<LPoint>("""{"x":"1"}"""));
        Assert.Throws<JsonSerializationException>(() => JsonUtil.ToObject<LPoint>(""));
        Assert.Equal("null", JsonExtension.ToJson(null));
    }

    [Fact]
    public void VectorsInJson()
    {
        var point = new LVector3(1, 2, 3);
        // The components are raw too: 10000 stands for 1.
        Assert.Equal(point, JsonUtil.ToObject<LVector3>("""{"x":10000,"y":20000,"z":30000}"""));
        Assert.Equal(point, JsonUtil.ToObject<LVector3>(point.ToJson()));
        LQuaternion rotation = LQuaternion.Euler(10, 20, 30);
        Assert.Equal(rotation, JsonUtil.ToObject<LQuaternion>(rotation.ToJson()));
    }
}
