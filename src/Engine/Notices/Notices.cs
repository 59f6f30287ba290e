using System;
using System.Threading.Tasks;

namespace Vantro.Engine;

/// <summary>Notifications on the desktop, for players who don't see the window.</summary>
public static class Notices
{
    /// <summary>Null without a window.</summary>
    public static INotices? Host { get; set; }

    /// <inheritdoc cref="INotices.ShowAsync"/>
    public static Task<NoticeOutcome> ShowAsync(string? title, string text, Action opened) =>
        Host?.ShowAsync(title, text, opened) ?? Task.FromResult(NoticeOutcome.NoService);

    /// <inheritdoc cref="INotices.Withdraw"/>
    public static void Withdraw() => Host?.Withdraw();
}
