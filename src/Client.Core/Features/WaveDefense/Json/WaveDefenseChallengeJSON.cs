/*
 * Takes the start time as a DateTime and stores it as a protobuf Timestamp.
 */
using System;
using Google.Protobuf.WellKnownTypes;

namespace Vantro.OrvexServer.Models;

public partial class WaveDefenseChallengeJSON
{
    public Timestamp? StartTime { get; set; }

    public DateTime StartTimeJson
    {
        set => StartTime = ProtobufTime.From(value);
    }
}
