/*
 * Checks the key, splits the body at spaces, finds the command by its first word and runs it with
 * the others. Commands report bad words by throwing, and this turns that into status 400 with a
 * text to print.
 */
using System;
using System.Linq;
using System.Text;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Control;

/// <summary>Runs the command line in the body, for whoever can read server.json: clients don't know its key.</summary>
[Route("POST " + Path)]
internal sealed class ControlHandler(OneByOne oneByOne, ServerAddress address) : Handler
{
    public const string Path = "/control";

    public override Reply Answer(Call call)
    {
        Platform.CheckKey(call, address.ControlKey);
        var commands = oneByOne.Make<Command>();
        var words = Encoding.UTF8.GetString(call.Body).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // An empty body has no first word and matches nothing, so it gets the list of usages as an
        // unknown command does.
        if (commands.Find(command => command.Name == words.FirstOrDefault()) is not { } wanted)
        {
            return Reply.Text(string.Join('\n', commands.Select(command => command.Usage).Order()), status: 400);
        }

        try
        {
            // A match proves that there is a first word, so slicing from 1 is in range even if
            // nothing follows.
            return Reply.Text(wanted.Run(words.AsSpan(1)));
        }
        catch (Exception exception) when (exception is FormatException or OverflowException or IndexOutOfRangeException)
        {
            return Reply.Text("usage: " + wanted.Usage, status: 400);
        }
        catch (CommandRefused refused)
        {
            return Reply.Text(refused.Message, status: 400);
        }
    }
}
