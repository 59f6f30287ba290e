using Xunit;

// The log and the hub are static.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
