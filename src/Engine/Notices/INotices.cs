using System;
using System.Threading.Tasks;

namespace Vantro.Engine;

/// <summary>The notifications of the system that the program runs on.</summary>
public interface INotices
{
    /// <summary>Never fails; the answer may come on any thread.</summary>
    /// <param name="title">Null for the program's own name.</param>
    /// <param name="opened">Runs on the main thread when the player clicks on it.</param>
    Task<NoticeOutcome> ShowAsync(string? title, string text, Action opened);

    /// <summary>Takes back what still stands on the desktop.</summary>
    void Withdraw();
}
