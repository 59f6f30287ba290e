using System;
using System.Collections.Generic;
using Google.Protobuf.Collections;
using Google.Protobuf.WellKnownTypes;

namespace Vantro.OrvexServer.Models;

/// <summary>A pushed armada, its values already in the form that the armada's message has them in.</summary>
public partial class ArmadaAttackJSON
{
    public Timestamp? CreatedAt { get; set; }
    public Timestamp? AttacksAt { get; set; }
    public Point? Location { get; set; }
    public ArmadaTargetInfo? Target { get; set; }
    public NodeAddress? NodeAddress { get; set; }
    public RepeatedField<long>? MemberFleetIds { get; set; }
    public MapField<string, long>? GuaranteedSlots { get; set; }

    public DateTime CreatedAtJson
    {
        set => CreatedAt = ProtobufTime.From(value);
    }

    public DateTime AttacksAtJson
    {
        set => AttacksAt = ProtobufTime.From(value);
    }

    public PointJSON LocationJson
    {
        set => Location = new Point { X = value.X, Y = value.Y };
    }

    public ArmadaTargetInfoJSON TargetJson
    {
        set => Target = new ArmadaTargetInfo
        {
            Type = value.Type, TargetRef = value.TargetRef, FleetId = value.FleetId, Category = value.Category,
        };
    }

    public NodeAddressJSON NodeAddressJson
    {
        set => NodeAddress = new NodeAddress(value);
    }

    public List<long> MemberFleetIdsJson
    {
        set => MemberFleetIds = new RepeatedField<long> { value };
    }

    public Dictionary<string, long> GuaranteedSlotsJson
    {
        set => GuaranteedSlots = new MapField<string, long> { value };
    }
}
