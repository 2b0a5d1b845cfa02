// A process holds one client: its managers, clock and seed are static, so tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
