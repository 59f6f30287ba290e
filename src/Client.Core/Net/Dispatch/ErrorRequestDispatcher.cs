#if DEBUG
using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Text;
using Google.Protobuf;
using Newtonsoft.Json;

namespace Vantro.Networking.Core;

/// <summary>Answers chosen requests with an error of its own, to try out how the game takes it, whatever server it is connected to.</summary>
public class ErrorRequestDispatcher(ServerContext ctx, CoreDependencies dependencies) : RequestDispatcher(ctx, dependencies)
{
    protected override void SendRequest(RequestDispatcherJob<GSModelArgs> job)
    {
        var settings = ErrorRequestDispatcherSettings.Instance;
        if (!settings.AppliesTo(job.Request))
        {
            base.SendRequest(job);
            return;
        }

        job.Params.IsSettled = false;
        var (type, body) = Reply(job.Request, settings.ErrorCode, settings.ErrorCategory);
        var headers = new Dictionary<string, string> { [ContentTypeHeader] = type, [AcceptHeader] = type };
        var response = new HttpResponse(job.Request, 200, new MemoryStream(body), headers);
        _ctx.Internals.Coroutine.StartCoroutine(FakeError(settings.Delay, () => job.HTTPCompleteCallback(response)));
    }

    (string Type, byte[] Body) Reply(HttpRequest request, int code, string category)
    {
        var (protobuf, message) = (ProtoBuff, $"fake_error - code:{code} - category:{category}");
        switch (_ctx.Internals.ModelRegistry)
        {
            case GameServerModelRegistry:
                return (protobuf, new OrvexServer.Models.ServiceResponse { Error = new OrvexServer.Models.Error { Code = code, Error_ = message, Type = category } }.ToByteArray());
            case PlatformModelRegistry when request.Headers.GetValueOrDefault(AcceptHeader) == protobuf:
                return (protobuf, new Platform.Models.ServiceResponse { Error = new Platform.Models.Error { Code = code, Error_ = message, Type = category } }.ToByteArray());
            case PlatformModelRegistry:
                var error = new { code, http_code = 200, err = new { errKey = new[] { "errValueA", "errValueB" } }, msg = message, type = category, error = message };
                return (Json, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(error)));
            default:
                throw new NotSupportedException($"Failed to force error. Unknown ModelRegistry for request {request}");
        }
    }

    /// <summary>Real seconds: the game may stand still meanwhile.</summary>
    static IEnumerator FakeError(float delay, Action callback)
    {
        for (var due = Clock.RealTime + delay; Clock.RealTime < due;)
            yield return null;
        callback();
    }
}
#endif
