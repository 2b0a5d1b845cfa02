using System.Reflection;

// Runs the benchmarks whose class name contains one of the given words, or lists them all.
var benchmarks = Assembly
    .GetExecutingAssembly()
    .GetTypes()
    .Where(type => type.IsClass && !type.IsAbstract && typeof(IBenchmark).IsAssignableFrom(type))
    .OrderBy(type => type.Name, StringComparer.Ordinal)
    .ToArray();

if (args.Length == 0)
{
    Console.WriteLine("Usage: dotnet run -c Release --project benchmarks -- NAME... (or 'all')");
    foreach (var type in benchmarks)
        Console.WriteLine("  " + type.Name);
    return;
}

foreach (var type in benchmarks)
{
    if (!args.Any(word => word == "all" || type.Name.Contains(word, StringComparison.OrdinalIgnoreCase)))
        continue;
    Console.WriteLine(type.Name);
    ((IBenchmark)Activator.CreateInstance(type)!).Run();
}
