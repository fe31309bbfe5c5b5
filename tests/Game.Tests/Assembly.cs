// The simulation lives in static managers.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
