namespace Orvex.LocalServer.Tournaments;

/// <param name="Name">Names its text in "buckets" and its picture.</param>
internal sealed record EventBucket(long Id, string Name, int Order);
