using System;

/// <summary>Allows others to join a delegate with +=, although it is neither an event nor a HubEvent.</summary>
/// <param name="why">What several may do there, and who sees to it that each is called.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class JoinableAttribute(string why) : Attribute
{
    public string Why => why;
}
