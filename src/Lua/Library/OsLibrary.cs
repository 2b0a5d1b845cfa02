/*
 * Gives scripts the time through the table "os": elapsed seconds, the current time, and conversion
 * between seconds since 1970 and calendar dates. ToTime goes from a table of date fields to
 * seconds; FormatDate goes the other way, to a table or to text built one format letter at a time.
 * Dates are in the machine's local zone unless a format begins with '!'. Times outside the range
 * of the .NET date types give nil instead of an error, and the date work is charged to the
 * script's budget.
 */
using System.Diagnostics;
using System.Globalization;

namespace Lua;

/// <summary>Clock and calendar only: the rest of the table <c>os</c> would break the sandbox.</summary>
internal static class OsLibrary
{
    private const int StepsPerDate = 50;

    public static void Open(LuaState state)
    {
        // Captured by "clock", which therefore reports real time passed since the library was
        // opened, not processor time.
        long start = Stopwatch.GetTimestamp();
        state.AddLibrary(
            "os",
            ("clock", call => call.Return(Stopwatch.GetElapsedTime(start).TotalSeconds)),
            ("date", FormatDate),
            ("difftime", call => call.Return(call.Number(0) - call.Number(1, 0))),
            ("time", ToTime)
        );
    }

    private static double Now => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>
    /// Without a table it gives the current time. Otherwise day, month and year are required, and a
    /// missing hour means noon.
    /// </summary>
    private static int ToTime(LuaCall call)
    {
        if (call.IsAbsentOrNil(0))
            return call.Return(Now);
        call.State.Spend(StepsPerDate);
        var date = call.Table(0);
        int seconds = Field(date, "sec", 0);
        int minutes = Field(date, "min", 0);
        int hours = Field(date, "hour", 12);
        int days = Field(date, "day", null);
        int months = Field(date, "month", null);
        int years = Field(date, "year", null);
        try
        {
            // Fields may be out of their range: the 32nd of January is the 1st of February.
            var local = new DateTime(years, 1, 1)
                .AddMonths(months - 1)
                .AddDays(days - 1)
                .AddHours(hours)
                .AddMinutes(minutes)
                .AddSeconds(seconds);
            // The date has no zone of its own, so it is read as local time, and the offset is the
            // one in force on that date, not today's.
            var offset = TimeZoneInfo.Local.GetUtcOffset(local);
            return call.Return(new DateTimeOffset(local, offset).ToUnixTimeSeconds());
        }
        catch (ArgumentOutOfRangeException)
        {
            // Reached when the year or a sum leaves the years 1 to 9999, or the offset pushes the
            // time out of range.
            return call.ReturnNil();
        }
    }

    /// <summary>
    /// A null fallback marks a required field. A value that can't be read as a number counts as
    /// missing, so it gets the fallback or the error too.
    /// </summary>
    private static int Field(LuaTable date, string name, int? fallback)
    {
        if (date[name].TryGetNumber(out double value))
            return (int)NumberText.ToInt64(value);
        return fallback ?? throw new LuaException($"field '{name}' missing in date table");
    }

    private static int FormatDate(LuaCall call)
    {
        string format = call.IsAbsentOrNil(0) ? "%c" : call.String(0).Bytes;
        double seconds = call.Number(1, Now);
        // The mark has to be cut off before the test for "*t", so that "!*t" gives a table in UTC.
        bool isUtc = format.StartsWith('!');
        if (isUtc)
            format = format[1..];
        DateTimeOffset time;
        try
        {
            time = DateTimeOffset.FromUnixTimeSeconds(NumberText.ToInt64(seconds));
            if (!isUtc)
                time = time.ToLocalTime();
        }
        catch (ArgumentOutOfRangeException)
        {
            return call.ReturnNil();
        }
        // Only the beginning is compared, so whatever follows "*t" is ignored.
        return call.Return(format.StartsWith("*t") ? ToTable(time, isUtc) : Format(call.State, format, time, isUtc));
    }

    /// <summary>
    /// Scripts count weekdays from 1 for Sunday, while DayOfWeek starts at 0. Month and day of the
    /// year already start at 1 in .NET.
    /// </summary>
    private static LuaTable ToTable(DateTimeOffset time, bool isUtc) =>
        new(0, 9)
        {
            ["sec"] = time.Second,
            ["min"] = time.Minute,
            ["hour"] = time.Hour,
            ["day"] = time.Day,
            ["month"] = time.Month,
            ["year"] = time.Year,
            ["wday"] = (int)time.DayOfWeek + 1,
            ["yday"] = time.DayOfYear,
            ["isdst"] = !isUtc && TimeZoneInfo.Local.IsDaylightSavingTime(time),
        };

    private static LuaString Format(LuaState state, string format, DateTimeOffset time, bool isUtc)
    {
        const int StepsPerItem = 30;
        var text = new TextBuilder(state);
        for (int i = 0; i < format.Length; i++)
        {
            // A '%' at the very end has no letter to go with it and is copied like ordinary text.
            if (format[i] != '%' || i + 1 == format.Length)
            {
                text.Append(format[i]);
                continue;
            }
            state.Spend(StepsPerItem);
            text.Append(FormatPart(format[++i], time, isUtc));
        }
        return text.Finish();
    }

    /// <summary>
    /// Letters with a direct .NET date pattern are handled by the first switch, the rest are
    /// computed in the second. The invariant culture keeps names and digits the same on every
    /// machine. An unknown letter comes back with its '%'.
    /// </summary>
    private static string FormatPart(char letter, DateTimeOffset time, bool isUtc)
    {
        string? pattern = letter switch
        {
            'a' => "ddd",
            'A' => "dddd",
            'b' or 'h' => "MMM",
            'B' => "MMMM",
            'd' => "dd",
            'D' or 'x' => "MM/dd/yy",
            'F' => "yyyy-MM-dd",
            'H' => "HH",
            'I' => "hh",
            'm' => "MM",
            'M' => "mm",
            'p' => "tt",
            'R' => "HH:mm",
            'S' => "ss",
            'T' or 'X' => "HH:mm:ss",
            'y' => "yy",
            'Y' => "yyyy",
            _ => null,
        };
        if (pattern != null)
            return time.ToString(pattern.Length == 1 ? "%" + pattern : pattern, CultureInfo.InvariantCulture);
        // Shifts the week to start on Monday: Monday 1 becomes 0 and Sunday 0 becomes 6.
        int mondayBased = ((int)time.DayOfWeek + 6) % 7;
        // The week numbers 'U' and 'W' count the Sundays or Mondays so far, so days before the
        // first one are in week 00. If January 1st is a Sunday, 'U' gives (1 + 6 - 0) / 7 = 1; if
        // it is a Monday, (1 + 6 - 1) / 7 = 0.
        return letter switch
        {
            'c' => time.ToString("ddd MMM ", CultureInfo.InvariantCulture)
                + $"{time.Day, 2}"
                + time.ToString(" HH:mm:ss yyyy", CultureInfo.InvariantCulture),
            'e' => $"{time.Day, 2}",
            'j' => $"{time.DayOfYear:D3}",
            'n' => "\n",
            's' => time.ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture),
            't' => "\t",
            'u' => (mondayBased + 1).ToString(CultureInfo.InvariantCulture),
            'U' => $"{(time.DayOfYear + 6 - (int)time.DayOfWeek) / 7:D2}",
            'w' => ((int)time.DayOfWeek).ToString(CultureInfo.InvariantCulture),
            'W' => $"{(time.DayOfYear + 6 - mondayBased) / 7:D2}",
            'z' => time.ToString("zzz", CultureInfo.InvariantCulture).Replace(":", ""),
            'Z' => isUtc ? "GMT" : TimeZoneInfo.Local.StandardName,
            '%' => "%",
            _ => "%" + letter,
        };
    }
}
