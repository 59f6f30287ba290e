using System;
using System.Collections.Generic;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Tmds.DBus.Protocol;

namespace Vantro.Engine.Desktop;

/// <summary>Notifications of a Linux desktop, through the session's message bus. It is first spoken to when there is something to tell.</summary>
public sealed class BusNotices : INotices, IDisposable
{
    private const string Service = "org.freedesktop.Notifications";
    private const string ObjectPath = "/org/freedesktop/Notifications";
    private const string Click = "default";
    private const int UsualTime = -1;

    private readonly string program;
    private readonly string? address;
    private readonly Action raiseWindow;
    private readonly SemaphoreSlim gate = new(1);
    private readonly Dictionary<uint, Action> shown = [];
    private DBusConnection? bus;
    private int withdrawals;

    /// <param name="program">As the player knows it.</param>
    /// <param name="address">Of the bus; null when the session has none.</param>
    /// <param name="raiseWindow">Runs on the main thread when the player clicks on a notification.</param>
    public BusNotices(string program, string? address, Action raiseWindow) =>
        (this.program, this.address, this.raiseWindow) = (program, address, raiseWindow);

    public async Task<NoticeOutcome> ShowAsync(string? title, string text, Action opened)
    {
        if (address is null)
        {
            return NoticeOutcome.NoService;
        }

        var asked = Volatile.Read(ref withdrawals);
        await gate.WaitAsync().ConfigureAwait(false);
        try
        {
            bus ??= await Connect(address).ConfigureAwait(false);
            var id = await bus.CallMethodAsync(Notify(bus, title ?? program, text), static (Message reply, object? _) => reply.GetBodyReader().ReadUInt32(), null)
                .ConfigureAwait(false);
            lock (shown)
            {
                shown[id] = opened;
            }

            if (asked != withdrawals)
            {
                CloseAll(bus);
            }

            return NoticeOutcome.Shown;
        }
        catch (DBusErrorReplyException e) when (e.ErrorName is "org.freedesktop.DBus.Error.ServiceUnknown" or "org.freedesktop.DBus.Error.NameHasNoOwner"
            || e.ErrorName.StartsWith("org.freedesktop.DBus.Error.Spawn.", StringComparison.Ordinal))
        {
            return NoticeOutcome.NoService;
        }
        catch (DBusErrorReplyException)
        {
            return NoticeOutcome.Refused;
        }
        catch (Exception e) when (e is DBusExceptionBase or IOException or ArgumentException or ObjectDisposedException)
        {
            // The bus is gone or was never there. The next notification looks for it again.
            bus?.Dispose();
            bus = null;
            return NoticeOutcome.NoService;
        }
        finally
        {
            gate.Release();
        }
    }

    public void Withdraw()
    {
        Interlocked.Increment(ref withdrawals);
        if (bus is { } open)
        {
            CloseAll(open);
        }
    }

    public void Dispose()
    {
        Withdraw();
        bus?.Dispose();
    }

    private async Task<DBusConnection> Connect(string busAddress)
    {
        var made = new DBusConnection(busAddress);
        try
        {
            await made.ConnectAsync().ConfigureAwait(false);
            await made.WatchSignalAsync(
                Service, ObjectPath, Service, "ActionInvoked", static (Message signal, object? _) => signal.GetBodyReader().ReadUInt32(),
                (Notification<uint> clicked) => Open(clicked), ObserverFlags.None, false, null).ConfigureAwait(false);
            return made;
        }
        catch
        {
            made.Dispose();
            throw;
        }
    }

    private void Open(Notification<uint> clicked)
    {
        if (!clicked.HasValue)
        {
            return;
        }

        lock (shown)
        {
            if (shown.Remove(clicked.Value, out var opened))
            {
                // Some desktops leave that to the program.
                if (bus is { } open)
                {
                    open.TrySendMessage(Close(open, clicked.Value));
                }

                MainThread.PostToAnyGame(raiseWindow);
                MainThread.PostToAnyGame(opened);
            }
        }
    }

    private void CloseAll(DBusConnection open)
    {
        lock (shown)
        {
            foreach (var id in shown.Keys)
            {
                open.TrySendMessage(Close(open, id));
            }

            shown.Clear();
        }
    }

    private MessageBuffer Notify(DBusConnection open, string title, string text)
    {
        using var writer = open.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, ObjectPath, Service, "Notify", "susssasa{sv}i");
        writer.WriteString(program);
        writer.WriteUInt32(0);
        writer.WriteString("");
        writer.WriteString(title);
        writer.WriteString(Escape(text));
        writer.WriteArray(new[] { Click, title });
        writer.WriteDictionaryEnd(writer.WriteDictionaryStart());
        writer.WriteInt32(UsualTime);
        return writer.CreateMessage();
    }

    private static MessageBuffer Close(DBusConnection open, uint id)
    {
        using var writer = open.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, ObjectPath, Service, "CloseNotification", "u", MessageFlags.NoReplyExpected);
        writer.WriteUInt32(id);
        return writer.CreateMessage();
    }

    /// <summary>Desktops read simple markup in the text; names of players are in it.</summary>
    private static string Escape(string text) => text.Replace("&", "&amp;").Replace("<", "&lt;").Replace(">", "&gt;");
}
