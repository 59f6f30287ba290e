using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Http;

/// <summary>Sees each request before its handler does.</summary>
internal interface IInterceptor
{
    /// <summary>True when the request needs no further answer.</summary>
    Task<bool> Intercept(HttpContext context);
}
