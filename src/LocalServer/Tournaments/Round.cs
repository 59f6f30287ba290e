using System;

namespace Orvex.LocalServer.Tournaments;

/// <summary>One turn of an event that comes again and again: when it is announced, begins, ends and is shown no more.</summary>
/// <param name="Number">Never comes twice.</param>
/// <param name="Announced">From then on players see it.</param>
/// <param name="Starts">From then on points count.</param>
/// <param name="Closes">From then on they don't.</param>
/// <param name="Expires">Nobody sees it any more, and what wasn't claimed is paid by itself.</param>
internal sealed record Round(int Number, DateTime Announced, DateTime Starts, DateTime Closes, DateTime Expires)
{
    public bool IsOpen(DateTime now) => now >= Starts && now < Closes;
}
