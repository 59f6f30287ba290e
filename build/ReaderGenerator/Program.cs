/*
 * Turns the listed .readers files into three C# files through one shared Schema. Errors are
 * gathered and printed together, and any of them ends the run with 1 before output is written.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Orvex.Build.Readers;

// ReaderGenerator OUTPUT-FOLDER LIST: the list names one .readers file a line.
string output = args[0];
var schema = new Schema();
var errors = new List<string>();

foreach (string path in File.ReadAllLines(args[1]))
    new SchemaFile(path, schema, errors).Read();
// Waits for the last file, since a type may be used before its declaration.
if (errors.Count == 0)
    schema.Resolve(errors);

foreach (string error in errors)
    Console.Error.WriteLine(error);
if (errors.Count > 0)
    return 1;

Directory.CreateDirectory(output);
File.WriteAllText(Path.Combine(output, "Records.g.cs"), new RecordWriter(schema).Write());
File.WriteAllText(Path.Combine(output, "GeneratedJSONDeserializer.g.cs"), new DeserializerWriter(schema).Write());
File.WriteAllText(Path.Combine(output, "Parsers.g.cs"), new ParserWriter(schema).Write());
return 0;
