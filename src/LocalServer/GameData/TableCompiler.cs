/*
 * Compiles a table's XML file into the bytes of a protobuf message and keeps them in the database.
 * Compile looks for a row with the file's name and a fingerprint of its present content; only
 * without one does Make read the XML through MessageReader. A file with faults throws before
 * anything is stored, so it is compiled anew next time.
 */
using System;
using System.IO;
using System.Security.Cryptography;
using System.Text;
using Google.Protobuf;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.GameData;

/// <summary>
/// Makes messages from hand-written tables, and remembers them: looking into message types takes longer than all the rest of a start.
/// </summary>
internal sealed class TableCompiler
{
    /// <summary>
    /// Differs from build to build, so that tables made by other code or message types are not
    /// taken for current ones.
    /// </summary>
    private static readonly string s_build = typeof(TableCompiler).Module.ModuleVersionId.ToString();

    private readonly Database _database;

    public TableCompiler(Database database)
    {
        _database = database;
        _database.Table("static_table (name text primary key, fingerprint text, message text, content blob)");
    }

    public StaticTable Compile(string path)
    {
        var name = Path.GetFileNameWithoutExtension(path);
        // Covers the build and the file's bytes: a change in either misses the stored row.
        var fingerprint = Convert.ToHexStringLower(SHA256.HashData([.. Encoding.UTF8.GetBytes(s_build), .. File.ReadAllBytes(path)]));
        var known = _database.One(
            $"select message, content from static_table where name = {name} and fingerprint = {fingerprint}",
            row => new StaticTable(TypeOf(name)!.Value, row.GetString(0), ByteString.CopyFrom((byte[])row[1])));
        if (known != null)
        {
            return known;
        }

        var made = Make(path, name);
        // The name alone is the key, so the new row takes the place of the outdated one.
        _database.Run($"""
            insert or replace into static_table (name, fingerprint, message, content)
            values ({name}, {fingerprint}, {made.Message}, {made.Content.ToByteArray()})
            """);
        return made;
    }

    private static StaticTable Make(string path, string name)
    {
        var file = new TableFile(path);
        var type = TypeOf(name);
        if (type == null)
        {
            // Reading goes on without a type, so that the faults of the content come to light in
            // the same run.
            file.Fault(file.Root, $"There is no record type \"{name}\".");
        }

        // The root element names a class beside ServiceResponse. One that isn't a message counts
        // as not found.
        var message = typeof(ServiceResponse).Assembly.GetType($"{typeof(ServiceResponse).Namespace}.{file.Root.Name}") is { } found
            && typeof(IMessage).IsAssignableFrom(found) ? (IMessage)Activator.CreateInstance(found)! : null;
        if (message == null)
        {
            file.Fault(file.Root, $"There is no message \"{file.Root.Name}\".");
        }
        else
        {
            new MessageReader(file).Fill(message, file.Root);
        }

        // Has to throw if there was a fault: the next line takes type and message as present.
        file.Check();
        return new StaticTable(type!.Value, file.Root.Name.LocalName, message!.ToByteString());
    }

    /// <summary>
    /// Underscores and case don't matter: "user_profiles" finds UserProfiles. An unknown name gives
    /// null.
    /// </summary>
    private static EntityGroup.Types.Type? TypeOf(string name) =>
        Enum.TryParse<EntityGroup.Types.Type>(name.Replace("_", ""), ignoreCase: true, out var type) ? type : null;
}
