/*
 * Holds what System.Text.Json fills when our readers are measured against it, and the context with
 * its metadata. The snake case policy ties properties to keys: LatestCourseVectorX is filled from
 * latest_course_vector_x. A key without a matching property is skipped without an error, so a
 * property renamed here would lighten the serializer's work and make the comparison uneven.
 */
using System;
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Orvex.Benchmarks.Json;

// The members of these records are those that our readers fill.

public sealed class AccountRow
{
    public int InstanceId { get; set; }
    public int InstanceIdCurrent { get; set; }
    public int Status { get; set; }
    /// <summary>
    /// The four Source properties have no key in the benchmark's accounts and stay null.
    /// </summary>
    public string? SourcePartnerId { get; set; }
    public string? SourceCampaign { get; set; }
    public string? AccountId { get; set; }
    public DateTime Created { get; set; }
    public string? SourceReferrer { get; set; }
    public string? MasterId { get; set; }
    public string? SourceChannel { get; set; }
    public string? Name { get; set; }
    public string? CountryCode { get; set; }
}

public sealed class FrameRow
{
    public DateTime ServerTime { get; set; }
    public List<PushRow>? Payload { get; set; }
}

public sealed class PushRow
{
    public DateTime Timestamp { get; set; }
    public string? Type { get; set; }
    public string? ChannelId { get; set; }
    public string? Key { get; set; }
    public string? Source { get; set; }
    /// <summary>
    /// A whole fleet as JSON text: the serializer unescapes it but doesn't read into it.
    /// </summary>
    public string? Data { get; set; }
}

public sealed class FleetRow
{
    public string? Uid { get; set; }
    public int State { get; set; }
    public long CourseId { get; set; }
    public long NodeId { get; set; }
    /// <summary>
    /// Keys of a JSON object are strings, so the serializer has to parse each one: "12" becomes the
    /// number 12.
    /// </summary>
    public Dictionary<long, int>? ShipLevels { get; set; }
    public Dictionary<long, float>? ShipLevelPercentages { get; set; }
    public Dictionary<long, int>? ShipTiers { get; set; }
    public int Type { get; set; }
    public long FleetId { get; set; }
    public bool IsActive { get; set; }
    public float LatestCourseVectorX { get; set; }
    public float LatestCourseVectorY { get; set; }
    public DateTime LastUpdateTime { get; set; }
    public List<long>? ShipIds { get; set; }
    public List<long>? HullIds { get; set; }
    public Dictionary<int, float>? Attributes { get; set; }
    public Dictionary<int, float>? Stats { get; set; }
    public bool IsMining { get; set; }
    public long MarauderGroupId { get; set; }
    /// <summary>
    /// One array for each ship, as in "7":[11,12,13,14,15].
    /// </summary>
    public Dictionary<long, long[]>? ShipComponents { get; set; }
    public Dictionary<long, float>? InternalStats { get; set; }
}

[JsonSourceGenerationOptions(PropertyNamingPolicy = JsonKnownNamingPolicy.SnakeCaseLower, GenerationMode = JsonSourceGenerationMode.Metadata)]
[JsonSerializable(typeof(List<AccountRow>))]
[JsonSerializable(typeof(FrameRow))]
[JsonSerializable(typeof(Dictionary<long, FleetRow>))]
public sealed partial class RowContext : JsonSerializerContext;
