using System;

namespace Orvex.LocalServer.Http;

/// <summary>
/// Method and path of a handler: "POST /chat/v1/messages/{account}/send". "*" stands for every method, "{rest...}" for all that follows.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
internal sealed class RouteAttribute(string route) : Attribute
{
    public string Route { get; } = route;
}
