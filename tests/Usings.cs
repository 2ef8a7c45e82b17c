global using static Tiles;
global using Xunit;

// Each scene test is a whole program with its statics: one at a time.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
