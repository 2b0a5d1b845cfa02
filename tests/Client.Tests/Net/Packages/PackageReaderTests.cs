/*
 * Checks that PackageReader cuts a byte stream into packages and hands each one, header included,
 * to its callback. A header is one type byte and a body length of three bytes, highest first. Read
 * may get any piece of the stream and calls back for each package completed by it; what is left
 * waits for the next Read.
 */
using Korlink;

public class PackageReaderTests : WorldTest
{
    [Fact]
    public void Packages_come_whole_and_in_order_however_the_stream_was_cut()
    {
        byte[] stream = [3, 0, 0, 0, 4, 0, 0, 2, 7, 8, 4, 0, 0, 1, 9, 3, 0, 0, 0];
        // Tries each pair of cuts, including empty pieces and cuts inside a header.
        for (int first = 0; first < stream.Length; first++)
        {
            for (int second = first; second < stream.Length; second++)
            {
                var packages = new List<string>();
                var reader = new PackageReader(package => packages.Add(Convert.ToHexString(package)));
                reader.Read(stream.AsSpan(..first));
                reader.Read(stream.AsSpan(first..second));
                reader.Read(stream.AsSpan(second..));
                Assert.Equal(["03000000", "040000020708", "0400000109", "03000000"], packages);
            }
        }
    }

    [Fact]
    public void A_package_that_fails_costs_no_other()
    {
        var packages = new List<int>();
        var reader = new PackageReader(package =>
        {
            packages.Add(package[0]);
            if (package[0] == 9)
                throw new FormatException("broken");
        });
        // Three packages in one piece: the callback throws at the 9, yet the 2 behind it still
        // arrives and the reader stays usable.
        reader.Read([1, 0, 0, 0, 9, 0, 0, 1, 1, 2, 0, 0, 0]);
        reader.Read([3, 0, 0, 0]);
        Assert.Equal([1, 9, 2, 3], packages);
        Assert.Equal("broken", Assert.Single(Logged).Exception!.Message);
    }

    [Fact]
    public void A_large_package_is_told_once_and_takes_room_only_as_it_comes()
    {
        int lengths = 0;
        var reader = new PackageReader(package => lengths += package.Length);
        for (int i = 0; i < 2; i++)
        {
            // 0x2710 is 10,000, and with the four header bytes 10,004, above the 8192 at which it
            // is logged.
            reader.Read([4, 0, 0x27, 0x10]);
            reader.Read(new byte[10_000]);
        }
        Assert.Equal(2 * 10_004, lengths);
        Assert.Equal("[Network] package size 10004 exceeds default maximun size 8192", Assert.Single(Logged).Text);

        long before = GC.GetAllocatedBytesForCurrentThread();
        // The header announces 16,777,215 bytes but one has come, so room for the whole body
        // mustn't be taken yet.
        reader.Read([4, 255, 255, 255, 1]);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 10_000);
    }

    [Fact]
    public void Nothing_comes_after_the_end()
    {
        // Declared beforehand because the callback refers to the reader that it is passed to.
        PackageReader reader = null!;
        int packages = 0;
        reader = new(_ =>
        {
            packages++;
            reader.Close();
        });
        // Both packages are in one piece, so Close must also stop a Read that is under way.
        reader.Read([3, 0, 0, 0, 3, 0, 0, 0]);
        Assert.Equal(1, packages);
    }
}
