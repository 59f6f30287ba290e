using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Control;

/// <summary>Faults on demand, each for the requests whose path holds a text.</summary>
internal sealed class Faults : IInterceptor
{
    private readonly List<Fault> _faults = [];
    private readonly Lock _gate = new();

    /// <param name="path">A piece of the paths that fail.</param>
    /// <param name="effect">True when it answered the request itself.</param>
    public void Add(string path, Func<HttpContext, Task<bool>> effect)
    {
        lock (_gate)
        {
            _faults.Add(new Fault(path, effect));
        }
    }

    public int Clear(string path)
    {
        lock (_gate)
        {
            return _faults.RemoveAll(fault => fault.Path.Contains(path));
        }
    }

    public async Task<bool> Intercept(HttpContext context)
    {
        if (context.Request.Path == ControlHandler.Path)
        {
            return false;
        }

        foreach (var fault in Matching(context.Request.Path.Value ?? ""))
        {
            if (await fault.Effect(context))
            {
                return true;
            }
        }

        return false;
    }

    private List<Fault> Matching(string path)
    {
        lock (_gate)
        {
            return _faults.Where(fault => path.Contains(fault.Path)).ToList();
        }
    }

    private sealed record Fault(string Path, Func<HttpContext, Task<bool>> Effect);
}
