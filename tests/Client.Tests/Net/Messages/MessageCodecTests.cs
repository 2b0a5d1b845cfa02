/*
 * Pins down the bytes that messages turn into and the input that is refused. Learn builds a codec
 * from a field description, Encode and Decode then work on one route, and messages are compared as
 * JSON text. A key before a value is the field number times eight plus a wire type. Most tests use
 * described fields; the last replaces them with Trip, a class that writes and reads its own
 * fields.
 */
using Korlink.Protobuf;

public class MessageCodecTests : SchemaTest
{
    /// <summary>
    /// Fields go out in the order of the message: to comes first with key 2 * 8 = 10 hex, and 300
    /// becomes AC 02. A list has one key, a count and the bare values. Signed numbers are folded,
    /// so -1 gives 1 and 1 gives 2, for int32 as well as sInt32. Each object in a list has its own
    /// length, so an empty one is 00.
    /// </summary>
    [Theory]
    [InlineData(
        """{"required string text":1,"optional uInt32 to":2}""",
        """{"to":300,"text":"hi"}""",
        "10 AC 02 0A 02 68 69"
    )]
    [InlineData("""{"repeated uInt32 list":2}""", """{"list":[1,2,3]}""", "10 03 01 02 03")]
    [InlineData("""{"optional sInt32 n":1}""", """{"n":-1}""", "08 01")]
    [InlineData("""{"optional int32 n":1}""", """{"n":1}""", "08 02")]
    [InlineData("""{"optional sInt32 n":1}""", """{"n":-2147483648}""", "08 FF FF FF FF 0F")]
    [InlineData("""{"optional byte n":1}""", """{"n":255}""", "0A FF")]
    [InlineData("""{"optional float n":1}""", """{"n":1.5}""", "0D 00 00 C0 3F")]
    [InlineData("""{"optional double n":1}""", """{"n":1.5}""", "09 00 00 00 00 00 00 F8 3F")]
    [InlineData("""{"optional uInt32 n":1,"repeated uInt32 list":2}""", """{"list":[]}""", "")]
    [InlineData("""{"message Item":{},"repeated Item list":2}""", """{"list":null}""", "")]
    [InlineData(
        """{"message Item":{"optional uInt32 id":1},"repeated Item items":1,"optional Item best":2}""",
        """{"items":[{"id":7},{}],"best":{"id":8}}""",
        "0A 02 02 08 07 00 12 02 08 08"
    )]
    public void A_message_becomes_these_bytes_and_comes_back(string fields, string message, string bytes)
    {
        Protobuf codec = Learn(fields);
        byte[] encoded = Encode(codec, JsonText.Parse(message));
        Assert.Equal(bytes, Hex(encoded));
        // An empty list and null write nothing, so they come back as missing fields.
        Assert.Equal(bytes == "" ? "{}" : message, $"{codec.Decode(Route, encoded)}");
    }

    [Fact]
    public void Numbers_that_scripts_give_become_whole_and_long_fractions_end_after_fifteen_digits()
    {
        Protobuf codec = Learn("""{"optional uInt32 a":1,"optional double b":2,"optional uInt32 c":3}""");
        var message = new JsonObject
        {
            ["a"] = 2.5,
            ["b"] = 0.1 + 0.2,
            ["c"] = "12",
            ["unknown"] = 1,
        };
        // 2.5 loses its fraction, 0.30000000000000004 is rounded to 0.3, the text 12 becomes a
        // number, and the key without a field is left out.
        Assert.Equal("""{"a":2,"b":0.3,"c":12}""", $"{codec.Decode(Route, Encode(codec, message))}");
        // A negative value for an unsigned field must raise an error rather than wrap around to a
        // large number.
        message["a"] = -1;
        Assert.Throws<OverflowException>(() => Encode(codec, message));
    }

    [Theory]
    [InlineData("""{"required uInt32 n":1}""", "{}", "n")]
    [InlineData(
        """{"message Item":{"required uInt32 id":1},"repeated Item items":1}""",
        """{"items":[{"id":1},{}]}""",
        "items.id"
    )]
    public void Without_a_required_field_a_message_goes_out_empty_and_the_log_names_the_field(
        string fields,
        string message,
        string missing
    )
    {
        // One gap empties the whole message, even if only the second item of a list lacks its id.
        Assert.Empty(Encode(Learn(fields), JsonText.Parse(message)));
        Assert.Equal(
            $"[Korlink]{Route} goes out empty: the required field {missing} is missing",
            Assert.Single(Logged).Text
        );
    }

    /// <summary>
    /// In turn: no value, a number that breaks off, one beyond 32 bits, one with too many bytes, a
    /// text of 5 bytes with only 2 present, a list that claims 4294967295 items, the unknown field
    /// 4, and a field whose type isn't described.
    /// </summary>
    [Theory]
    [InlineData("08")]
    [InlineData("08 AC")]
    [InlineData("08 FF FF FF FF 1F")]
    [InlineData("08 80 80 80 80 80 80 01")]
    [InlineData("12 05 68 69")]
    [InlineData("1A FF FF FF FF 0F")]
    [InlineData("20 01")]
    [InlineData("2A")]
    public void Bytes_that_do_not_fit_the_fields_are_refused(string bytes)
    {
        Protobuf codec = Learn(
            """{"optional uInt32 n":1,"optional string text":2,"repeated Item items":3,"optional Unknown x":5}"""
        );
        Assert.Throws<FormatException>(() => codec.Decode(Route, Convert.FromHexString(bytes.Replace(" ", ""))));
    }

    [Fact]
    public void A_message_inside_itself_ends_somewhere()
    {
        Protobuf codec = Learn("""{"optional a.b.c inner":1}""");
        JsonObject message = [];
        // Each round wraps the message in another, which gives a hundred levels.
        for (int i = 0; i < 100; i++)
            message = new() { ["inner"] = message };
        byte[] encoded = Encode(codec, message);
        // Encoding copes with this depth, but decoding must stop with an exception that can be
        // caught, since a stack overflow would end the process.
        Assert.Throws<FormatException>(() => codec.Decode(Route, encoded));
    }

    [Fact]
    public void A_route_may_have_a_class_of_its_own()
    {
        Protobuf codec = Learn("{}");
        // The table is static and shared by all codecs, so the entry has to be removed in the
        // finally block.
        Protobuf.StaticTypes[Route] = () => new Trip();
        try
        {
            var trip = new Trip
            {
                Name = "home",
                Steps = [3, -4],
                Next = new() { Name = "x" },
            };
            byte[] encoded = Encode(codec, trip);
            // The steps 3 and -4 are folded to 06 and 07 behind their count. The inner Trip takes
            // 5 bytes: its name, and 12 00 for its empty array, which is written here although a
            // described list would be left out.
            Assert.Equal("0A 04 68 6F 6D 65 12 02 06 07 1A 05 0A 01 78 12 00", Hex(encoded));
            var copy = (Trip)codec.Decode(Route, encoded);
            Assert.Equal(("home", -4, "x"), (copy.Name, copy.Steps[1], copy.Next?.Name));
        }
        finally
        {
            Protobuf.StaticTypes.Clear();
        }
    }

    private sealed class Trip : StaticProtoBase
    {
        public string Name { get; set; } = "";
        public int[] Steps { get; set; } = [];
        public Trip? Next { get; set; }

        /// <summary>
        /// The numbers must match those in DecodeField. Next is left out when null, which also ends
        /// the recursion.
        /// </summary>
        public override void EncodeFields(ref MessageWriter target)
        {
            EncodeString(ref target, 1, Name);
            EncodeArray(ref target, 2, Steps, static (ref MessageWriter target, int step) => target.WriteSInt32(step));
            if (Next != null)
                EncodeObject(ref target, 3, Next);
        }

        /// <summary>
        /// Gets the bare field number, not the key from the bytes. The reader is passed by
        /// reference and must stand right behind the value afterwards, or the next field would be
        /// misread.
        /// </summary>
        protected override void DecodeField(uint tag, ref MessageReader source)
        {
            if (tag == 1)
                Name = source.ReadString();
            else if (tag == 2)
                Steps = DecodeArray(ref source, static (ref MessageReader source) => source.ReadSInt32());
            else if (tag == 3)
                Next = DecodeObject<Trip>(ref source);
            else
                throw new FormatException($"there is no field {tag}");
        }
    }
}
