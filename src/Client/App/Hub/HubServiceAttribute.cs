using System;

namespace Vantro.Client.Core;

/// <summary>
/// On a property of <see cref="Hub"/>, in a partial class beside its feature: <see cref="Hub.Init"/> makes the service, in each session, after
/// all that have an order.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class HubServiceAttribute : Attribute;
