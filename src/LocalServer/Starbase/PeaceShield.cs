using System;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Starbase;

/// <param name="Resource">What was spent on it.</param>
internal sealed record PeaceShield(long Resource, DateTime Since, DateTime Until)
{
    public JsonObject ToJson() => new()
    {
        ["id"] = Resource,
        ["triggered_on"] = WireTime.Write(Since),
        ["expiry_time"] = WireTime.Write(Until),
        ["target"] = (int)PeaceShieldType.Station,
        ["peace_shield_resource_id"] = Resource,
    };
}
