using System.Threading.Tasks;

namespace Orvex.LocalServer.Http;

/// <summary>A <see cref="Handler"/> with something slow or outward to do first, while others are answered.</summary>
internal interface IPreparing
{
    /// <summary>
    /// Runs before the transaction opens, for several requests at once, and only for callers that were admitted. What it finds out goes to the
    /// handler by <see cref="Call.Put"/>. The store may change until then, and is read in a short transaction.
    /// </summary>
    Task Prepare(Call call);
}
