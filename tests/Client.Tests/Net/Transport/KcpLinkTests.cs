/*
 * Checks KcpLink, which delivers a byte stream reliably over datagrams, by joining two links
 * through a simulated net. Send only queues data; Flush hands datagrams to the link's callback,
 * Input takes them in at the other end, and Read gives the bytes in order. LossyNet does all this
 * on a clock of its own in steps of 10 ms, so no test waits for real time, and its fixed seed
 * repeats the same losses.
 */
using System.Buffers.Binary;
using Korlink;

public class KcpLinkTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    [InlineData(30)]
    public void A_large_amount_arrives_whole_over_a_net_that_loses_and_mixes(int percentLost)
    {
        var net = new LossyNet(percentLost);
        byte[] sent = new byte[2_000_000];
        new Random(1).NextBytes(sent);
        net.Left.Send(sent);
        List<byte> received = net.Run(net.Right, sent.Length);
        Assert.True(sent.AsSpan().SequenceEqual(received.ToArray()));
        Assert.Equal(0, net.Left.Unconfirmed);
    }

    [Fact]
    public void A_reader_that_rests_stops_the_sender_and_gets_all_in_the_end()
    {
        var net = new LossyNet(0);
        net.Left.Send(new byte[1_000_000]);
        // Without a reader the receiver's window fills up. A length of 0 keeps the loop running
        // for the whole 20 simulated seconds.
        net.Run(null, 0, milliseconds: 20_000);
        Assert.InRange(net.Left.Unconfirmed, 400, 500);
        // Once reading starts the window opens again, and the rest must follow without another
        // Send.
        Assert.Equal(1_000_000, net.Run(net.Right, 1_000_000).Count);
    }

    [Fact]
    public void A_datagram_has_the_published_form()
    {
        var datagrams = new List<string>();
        var link = new KcpLink(123, bytes => datagrams.Add(Convert.ToHexString(bytes)));
        link.Send("hi"u8);
        link.Send("!"u8);
        link.Flush(5);
        // Numbers are little-endian: conversation 123, command 81, fragment 0, window 256, time 5,
        // number 0, next expected 0, length 3. Both sends share one segment.
        Assert.Equal(
            ["7B000000" + "51" + "00" + "0001" + "05000000" + "00000000" + "00000000" + "03000000" + "686921"],
            datagrams
        );
    }

    [Fact]
    public void Datagrams_of_strangers_and_broken_ones_do_no_harm()
    {
        var net = new LossyNet(0);
        var random = new Random(1);
        net.Left.Send(new byte[100_000]);
        byte[] noise = new byte[60];
        for (int i = 0; i < 10_000; i++)
        {
            random.NextBytes(noise);
            if (i % 2 == 0)
            {
                // Half of the datagrams get the right conversation, a command from 81 to 87 and a
                // small length, so that they pass the first checks and reach the code behind them.
                BinaryPrimitives.WriteInt32LittleEndian(noise, LossyNet.Conversation);
                noise[4] = (byte)(81 + i % 8);
                noise.AsSpan(20, 4).Clear();
                // Up to 62, while at most 35 bytes can follow the 24 of the header, so many
                // lengths promise too much.
                noise[20] = (byte)(i % 64);
            }
            net.Right.Input(noise.AsSpan(0, random.Next(noise.Length)), (uint)i);
        }
        // There is nothing to compare: the test passes if neither Input nor Flush throws.
        net.Right.Flush(10_000);
    }

    /// <summary>
    /// Loses packets and delays the others by 20 to 60 ms. Its clock, and so the segments' timestamps, soon wrap
    /// around.
    /// </summary>
    private sealed class LossyNet
    {
        public const int Conversation = 123;

        private readonly Random random = new(7);
        private readonly List<(uint At, KcpLink To, byte[] Bytes)> travelling = [];
        private readonly int percentLost;
        /// <summary>
        /// Wraps around in the eleventh step of 10 ms.
        /// </summary>
        private uint now = uint.MaxValue - 100;

        public LossyNet(int percentLost)
        {
            this.percentLost = percentLost;
            // The callbacks look up Left and Right only when something is sent, so Left can be
            // made before Right exists.
            Left = new(Conversation, bytes => Carry(Right!, bytes));
            Right = new(Conversation, bytes => Carry(Left, bytes));
        }

        public KcpLink Left { get; }
        public KcpLink Right { get; }

        /// <summary>
        /// Moves the clock until the reader has the length and Left has nothing unconfirmed, or the
        /// time is up; returns what was read.
        /// </summary>
        public List<byte> Run(KcpLink? reader, int length, int milliseconds = 300_000)
        {
            var received = new List<byte>();
            for (
                int i = 0;
                i < milliseconds && (received.Count < length || length == 0 || Left.Unconfirmed > 0);
                i += 10
            )
            {
                now += 10;
                // The signed difference stays right when the clock wraps: at 9, a packet due at
                // uint.MaxValue - 10 is 20 ms late, not far ahead.
                foreach ((_, KcpLink to, byte[] bytes) in travelling.FindAll(item => (int)(now - item.At) >= 0))
                    to.Input(bytes, now);
                // Drops just what was delivered: a packet sent meanwhile is due 20 ms from now at
                // the earliest.
                travelling.RemoveAll(item => (int)(now - item.At) >= 0);
                while (reader != null && reader.Read() is { IsEmpty: false } data)
                    received.AddRange(data);
                Left.Flush(now);
                Right.Flush(now);
            }
            return received;
        }

        private void Carry(KcpLink to, ReadOnlySpan<byte> bytes)
        {
            // Each packet gets its own delay, so later ones can overtake. The bytes are copied
            // because the span is only lent for the call.
            if (random.Next(100) >= percentLost)
                travelling.Add((now + (uint)random.Next(20, 60), to, bytes.ToArray()));
        }
    }
}
