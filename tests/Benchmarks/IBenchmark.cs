using System;
using System.Collections.Generic;

namespace Orvex.Benchmarks;

/// <summary>A class that implements this is found by its type and run.</summary>
public interface IBenchmark
{
    IEnumerable<Contest> Contests();
}

/// <summary>One piece of work done by our code and by what it is measured against.</summary>
public sealed record Contest(string Name, Action Ours, Action Other);
