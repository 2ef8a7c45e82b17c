global using Xunit;

// Each scene test is a whole program with its statics: one at a time.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
