using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Orvex.LocalServer;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Protocol;

/// <summary>Client and server build their messages apart, so what one writes proves what the other reads.</summary>
public sealed class MessageFamilyTests
{
    [Fact]
    public void EveryMessageSurvivesTheWayToTheClientAndBack()
    {
        ILookup<string, MessageDescriptor> clientMessages = Messages(typeof(IdRefs).Assembly).ToLookup(Shape);
        MessageDescriptor[] serverMessages = [.. Messages(typeof(ServerProgram).Assembly)];
        var faults = new List<string>();

        foreach (MessageDescriptor sent in serverMessages)
            foreach (MessageDescriptor? received in clientMessages[Shape(sent)].DefaultIfEmpty())
            {
                int variants = sent.Oneofs.Select(choice => choice.Fields.Count).Append(1).Max();
                for (int variant = 0; variant < variants; variant++)
                    if (Fault(sent, received, variant) is { } fault)
                        faults.Add($"{sent.File.Name} {sent.FullName}: {fault}");
            }

        Assert.Empty(faults);
        Assert.Equal(serverMessages.Length, clientMessages.Sum(messages => messages.Count()));
        Assert.True(serverMessages.Length > 500);
    }

    static string? Fault(MessageDescriptor sent, MessageDescriptor? received, int variant)
    {
        if (received == null)
            return "the client has no such message";

        IMessage original = new MessageSamples(variant).Make(sent);
        IMessage read = received.Parser.ParseFrom(original.ToByteArray());
        if (read.ToString() != original.ToString())
            return $"the client reads {read} for {original}";
        if (!sent.Parser.ParseFrom(read.ToByteArray()).Equals(original))
            return $"the client answers {read}";
        return null;
    }

    static IEnumerable<MessageDescriptor> Messages(Assembly assembly) =>
        from type in assembly.GetTypes()
        where typeof(IMessage).IsAssignableFrom(type)
        select (MessageDescriptor)type.GetProperty("Descriptor", BindingFlags.Public | BindingFlags.Static)!.GetValue(null)!;

    /// <summary>Names alone don't tell messages apart: the game server and the platform share some.</summary>
    static string Shape(MessageDescriptor message) => $"{message.File.Name} {message.FullName} {message.ToProto()}";
}
