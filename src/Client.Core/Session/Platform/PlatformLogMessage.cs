using System;
using System.Runtime.Serialization;

namespace Vantro.OrvexPlatform.Models;

/// <summary>One line for the log collector, with where it came from.</summary>
[DataContract]
public class PlatformLogMessage
{
    [DataMember(Name = "timestamp")] public DateTime Timestamp { get; set; }
    [DataMember(Name = "message")] public string? Message { get; set; }
    [DataMember(Name = "log_level")] public int LogLevel { get; set; }
    [DataMember(Name = "env")] public string? Environment { get; set; }
    [DataMember(Name = "instance_id")] public int InstanceId { get; set; }

    /// <summary>Whoever writes the message masks it: with the whole id anybody could act as the player.</summary>
    [DataMember(Name = "master_session_id")] public string? MasterSessionId { get; set; }

    [DataMember(Name = "master_account_id")] public string? MasterAccountId { get; set; }
    [DataMember(Name = "app_version")] public string? BuildVersion { get; set; }
    [DataMember(Name = "engine_version")] public string? EngineVersion { get; set; }
    [DataMember(Name = "game_server_version")] public string? GameServerVersion { get; set; }
    [DataMember(Name = "quality_settings")] public string? QualitySettings { get; set; }
    [DataMember(Name = "app_platform")] public string? AppPlatform { get; set; }
    [DataMember(Name = "memory_mode")] public string? MemoryMode { get; set; }
    [DataMember(Name = "section_id")] public string? SectionId { get; set; }
}
