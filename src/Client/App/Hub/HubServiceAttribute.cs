using System;

namespace Vantro.Client.Core;

/// <summary>
/// On a property of <see cref="Hub"/>, in a partial class beside its feature: <see cref="Hub.Init"/> makes the service after all that have
/// an order, and a reload calls its <c>OnApplicationReload()</c>, if it has one.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class HubServiceAttribute : Attribute;
