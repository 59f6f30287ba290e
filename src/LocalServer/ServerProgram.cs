using System;
using System.IO;
using System.Runtime.InteropServices;
using System.Threading;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer;

/// <summary>The server as a process of its own.</summary>
public static class ServerProgram
{
    /// <summary>
    /// Ends the server when standard input closes, which happens when the process that started it ends in any way. Each line there asks how many are in the game.
    /// </summary>
    public const string WithParent = "--with-parent";

    /// <inheritdoc cref="LocalServerOptions.TellsStory"/>
    public const string WithoutStory = "--without-story";

    /// <inheritdoc cref="LocalServerOptions.KeepsPort"/>
    public const string OnSamePort = "--on-same-port";

    /// <inheritdoc cref="LocalServerOptions.AwaitsFormer"/>
    public const string AfterFormer = "--after-former";

    /// <summary>How the line begins that tells that the server answers.</summary>
    internal const string Ready = "listening on";

    private const string Usage = "usage: server [--data DIR] [--content DIR] [" + WithParent + "] [" + WithoutStory + "] [" + OnSamePort + "] [" + AfterFormer + "]";

    public static int Run(string[] args)
    {
        var data = ".data";
        var content = LocalServerOptions.ShippedContent;
        var withParent = false;
        var tellsStory = true;
        var keepsPort = false;
        var awaitsFormer = false;
        for (var i = 0; i < args.Length; i++)
        {
            switch (args[i])
            {
                case "--data" when i + 1 < args.Length:
                    data = args[++i];
                    break;
                case "--content" when i + 1 < args.Length:
                    content = args[++i];
                    break;
                case WithParent:
                    withParent = true;
                    break;
                case WithoutStory:
                    tellsStory = false;
                    break;
                case OnSamePort:
                    keepsPort = true;
                    break;
                case AfterFormer:
                    awaitsFormer = true;
                    break;
                default:
                    Console.Error.WriteLine(Usage);
                    return 2;
            }
        }

        if (withParent)
        {
            // A terminal has its own idea of letters, the game reads them all: the folder may bear anybody's name.
            Console.SetOut(new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true });
            Console.SetError(new StreamWriter(Console.OpenStandardError()) { AutoFlush = true });
        }

        try
        {
            using var host = LocalServerHost.Start(new LocalServerOptions
            {
                DataFolder = Path.GetFullPath(data), ContentFolder = Path.GetFullPath(content), TellsStory = tellsStory, KeepsPort = keepsPort, AwaitsFormer = awaitsFormer,
            });
            if (host.News is { } news && !(keepsPort && host.HasGoneBack))
            {
                Console.WriteLine(news);
            }

            Serve(host, withParent);
            return host.Damaged.IsCancellationRequested ? 1 : 0;
        }
        catch (Exception exception)
        {
            Console.Error.WriteLine(exception switch
            {
                _ when Database.IsOutOfRoom(exception) => ProgramTexts.DiskFull(Path.GetFullPath(data)),
                _ when Database.IsProtected(exception) => ProgramTexts.DiskProtected(Path.GetFullPath(data)),
                _ when ProgramTexts.LibraryFault(exception) is { } fault => fault,
                // A fault of the game's data is mended where it was written, not in the copy beside the program.
                _ => exception.Message.Replace(AppContext.BaseDirectory, "", StringComparison.Ordinal),
            });
            return 1;
        }
    }

    /// <summary>Says that the server answers, and returns when it is to end.</summary>
    /// <param name="host">Tells the process that has started it how many play, and ends by itself when its store turns out to be damaged.</param>
    /// <param name="withParent"><inheritdoc cref="WithParent" path="/summary"/></param>
    private static void Serve(LocalServerHost host, bool withParent)
    {
        using var end = new ManualResetEventSlim();
        Console.CancelKeyPress += (_, press) =>
        {
            press.Cancel = true;
            end.Set();
        };
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal =>
        {
            signal.Cancel = true;
            end.Set();
        });
        using var damaged = host.Damaged.Register(end.Set);
        if (withParent)
        {
            new Thread(() =>
            {
                while (Console.In.ReadLine() != null)
                {
                    Console.WriteLine(host.CountPlayers());
                }

                end.Set();
            })
            { IsBackground = true }.Start();
        }

        // Whoever has read this may end it at once.
        Console.WriteLine($"{Ready} {host.Address.Url}");
        end.Wait();
    }
}
