using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Http;

/// <summary>The first to see each request: takes it from the line to its handler, and the reply back.</summary>
internal sealed class Front(Components components, Routes routes, Database database, Answers answers, Timetable timetable, StoreTurns turns, OpenLines lines, ServerLog log, ServerClock clock)
{
    private readonly List<IInterceptor> _interceptors = components.All<IInterceptor>();
    private readonly ConcurrentDictionary<HttpContext, string> _underWay = new();
    private readonly BodyRoom _room = new(8L * RequestBody.Largest, turns: 2);
    private readonly BodyRoom _roomForReports = new(8L * RequestBody.Largest, turns: 1, mostInAMinute: 16L * RequestBody.Largest);

    /// <summary>The paths of requests that are still answered or noted in the log. An open socket is none.</summary>
    public ICollection<string> UnderWay => _underWay.Values;

    public bool IsIdle => _underWay.IsEmpty;

    public async Task Serve(HttpContext context, CancellationToken stopping)
    {
        _underWay[context] = context.Request.Path;
        lines.KeepsWaiting(context.Connection.Id);
        var started = clock.GetTimestamp();
        string? note = null;

        // Whoever waits doesn't hold up the end of the server.
        using var cut = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted, stopping);
        context.RequestAborted = cut.Token;
        try
        {
            note = await Answer(context, stopping);
        }
        catch (BadHttpRequestException exception)
        {
            // Is an IOException, but the line holds.
            context.Response.StatusCode = exception.StatusCode;
            note = $"refused: {exception.Message}";
        }
        catch (Exception exception) when (exception is IOException or OperationCanceledException)
        {
            // Or what was sent until then, an empty success, would look like an answer.
            context.Abort();
            note = "cut";
        }
        finally
        {
            lines.Rests(context.Connection.Id);
            log.Request(context.Request.Method, context.Request.Path, context.Response.StatusCode, clock.GetElapsedTime(started), note);
            _underWay.TryRemove(context, out _);
        }
    }

    private async Task<string?> Answer(HttpContext context, CancellationToken stopping)
    {
        if (routes.Find(context.Request.Method, context.Request.Path) is not var (target, values))
        {
            RequestBody.Limit(context.Request, RequestBody.Usual);
            await Send(context, Reply.NotFound);
            return "nobody answers this";
        }

        var call = new Call(context.Request, ArraySegment<byte>.Empty, values);
        using var turn = new Turn(target is IReport ? _roomForReports : _room, context.RequestAborted);
        try
        {
            call = new Call(context.Request, await RequestBody.Read(context.Request, (target as Handler)?.LargestBody ?? 0, turn), values);
            call.ReadAhead();
            lines.Waits(context.Connection.Id);
            foreach (var interceptor in _interceptors)
            {
                if (await interceptor.Intercept(context))
                {
                    return "intercepted";
                }
            }

            var isQuestion = HttpMethods.IsGet(context.Request.Method);
            var session = (target as Handler)?.SessionOf(call) ?? Platform.SessionOf(call);
            if (target is SocketHandler sockets)
            {
                await InTurn(() => database.InTransaction(() => Admit(sockets, call)));
                call.Place = turns.PlaceOf(session, call);
                return await Listen(context, sockets, call, stopping);
            }

            if (target is IWithoutStore)
            {
                await Send(context, ((Handler)target).Answer(call));
                return null;
            }

            if (target is IPreparing preparing && await InTurn(() => database.InTransaction(() => IsFirst(target, call))))
            {
                call.Place = turns.PlaceOf(session, call);
                await preparing.Prepare(call);
            }

            var (reply, repeated) = await InTurn(() => Answer((Handler)target, call, session));
            turn.Dispose();
            await Send(context, reply);
            return repeated ? "answered before" : null;

            Task<T> InTurn<T>(Func<T> work) => turns.Run(session, call, () =>
            {
                CatchUp(isQuestion);
                return work();
            });
        }
        catch (Refusal refusal)
        {
            var reply = target.Refuse(call, refusal);
            await Send(context, reply with { Status = refusal.Status ?? reply.Status });
            return $"refused: {refusal.Message}";
        }
        catch (Exception exception) when (!HasHungUp(context, exception) && !context.Response.HasStarted)
        {
            log.Error(target.GetType().Name, exception);
            var refusal = Database.IsOutOfRoom(exception) ? Refusal.NoRoom() : Refusal.Failed();
            await Send(context, target.Refuse(call, refusal) with { Status = refusal.Code });
            return "failed";
        }
    }

    /// <summary>What fails with an <see cref="IOException"/> may also be a file of ours.</summary>
    private static bool HasHungUp(HttpContext context, Exception exception) =>
        exception is OperationCanceledException or ConnectionResetException or BadHttpRequestException || context.RequestAborted.IsCancellationRequested;

    /// <summary>On a full disk the world stands still, and who only looks at it is still answered. Otherwise players would believe that their line is cut.</summary>
    private void CatchUp(bool isQuestion)
    {
        try
        {
            timetable.CatchUp();
        }
        catch (SqliteException exception) when (isQuestion && Database.IsOutOfRoom(exception))
        {
        }
    }

    private bool IsFirst(IRouted target, Call call)
    {
        if (IdentityOf(target, call) is { } request && answers.Find(request) != null)
        {
            return false;
        }

        return Admit(target, call);
    }

    private static bool Admit(IRouted target, Call call)
    {
        target.Admit(call);
        return true;
    }

    private static string? IdentityOf(IRouted target, Call call) => call.Identity is { } request ? request + " " + (target as Handler)?.ProofOf(call) : null;

    private (Reply Reply, bool Repeated) Answer(Handler handler, Call call, string session) => database.InTransaction(() =>
    {
        var request = IdentityOf(handler, call);
        if (request != null && answers.Find(request) is { } first)
        {
            return (first, true);
        }

        var changes = database.Changes;
        var reply = handler.Answer(call);
        if (request != null && database.Changes != changes)
        {
            answers.Keep(request, reply, turns.OwnerOf(session));
        }

        return (reply, false);
    });

    private async Task<string?> Listen(HttpContext context, SocketHandler sockets, Call call, CancellationToken stopping)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            throw Refusal.Malformed("This path is for websockets.");
        }

        lines.Listens(context.Connection.Id, call.Place);
        await sockets.Serve(call, Open, stopping);
        return "closed";

        async Task<WebSocket> Open()
        {
            var socket = await context.WebSockets.AcceptWebSocketAsync();
            log.Note($"{context.Request.Path} opened");
            _underWay.TryRemove(context, out _);
            return socket;
        }
    }

    private async Task Send(HttpContext context, Reply reply)
    {
        lines.KeepsWaiting(context.Connection.Id);
        var response = context.Response;
        response.ContentType = reply.ContentType;
        if (reply.ETag != null)
        {
            response.Headers.ETag = reply.ETag;
            if (context.Request.Headers.IfNoneMatch == reply.ETag)
            {
                response.StatusCode = StatusCodes.Status304NotModified;
                return;
            }
        }

        if (reply.Location != null)
        {
            response.Headers.Location = reply.Location;
        }

        if (reply.Cookie != null)
        {
            response.Headers.SetCookie = reply.Cookie;
        }

        response.StatusCode = reply.Status;
        response.ContentLength = reply.File?.Length ?? reply.Body.Length;
        if (reply.File == null)
        {
            // Clients check it before they read.
            response.Headers["Content-Digest"] = $"sha-256=:{Convert.ToBase64String(SHA256.HashData(reply.Body.Span))}:";
        }

        await (reply.File == null ? response.Body.WriteAsync(reply.Body).AsTask() : response.SendFileAsync(reply.File.FullName));
    }
}
