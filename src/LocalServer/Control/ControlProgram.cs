/*
 * Finds the address and key that a server left in its data folder, posts the command line there
 * and prints the reply. The exit code tells a script how it went: 0 for done, 2 for a command that
 * the server turned down, 1 if no server could be reached.
 */
using System;
using System.Net.Http;

namespace Orvex.LocalServer.Control;

/// <summary>Sends one command to the running server of a data folder.</summary>
public static class ControlProgram
{
    public static int Run(string[] args)
    {
        // With "--data DIR clock 60" the folder is DIR and the command "clock 60"; without the
        // option the folder is .data and all words are the command.
        var (data, words) = args is ["--data", var folder, .. var rest] ? (folder, rest) : (".data", args);
        if (ServerAddress.Read(data) is not { } address)
        {
            Console.Error.WriteLine($"No server has run on {data}. Start the game first, or name the folder that it plays in: ./play ctl --data DIR ...");
            return 1;
        }

        try
        {
            var (isDone, reply) = Send(address, string.Join(' ', words));
            Console.WriteLine(reply);
            return isDone ? 0 : 2;
        }
        catch (HttpRequestException exception)
        {
            Console.Error.WriteLine($"The server of {data} doesn't answer: {exception.Message}");
            return 1;
        }
    }

    /// <exception cref="HttpRequestException">The server doesn't answer.</exception>
    public static (bool IsDone, string Reply) Send(ServerAddress address, string command)
    {
        using var http = new HttpClient();
        // The words travel as one line that ControlHandler splits at spaces again, so an argument
        // with a space arrives as two words.
        using var request = new HttpRequestMessage(HttpMethod.Post, address.Url + ControlHandler.Path) { Content = new StringContent(command) };
        request.Headers.Add("X-Api-Key", address.ControlKey);
        using var reply = http.Send(request);
        // A failing status doesn't throw: its body, such as a usage line, is what the caller
        // prints.
        return (reply.IsSuccessStatusCode, reply.Content.ReadAsStringAsync().GetAwaiter().GetResult());
    }
}
