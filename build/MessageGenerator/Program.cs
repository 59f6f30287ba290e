using System;
using System.Globalization;
using System.IO;
using Orvex.Build.Messages;

// MessageGenerator client|server SCHEMA-FOLDER OUTPUT-FOLDER
// Each folder of schemas is a set of its own, since the servers reuse each other's file and message names.
// What lies beside the folders is common to all sets.

// Code has the same numbers on each machine: a Swede or an Arab writes -1 with other signs.
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
bool forClient = args[0] == "client";
string schemas = Path.GetFullPath(args[1]);
var output = new OutputFolder(args[2]);

try
{
    foreach (SchemaSet set in SchemaSet.In(schemas))
    {
        if (!forClient)
            set.MoveTo("Orvex.LocalServer.Messages");
        foreach (SourceText file in set.Compile())
        {
            if (forClient)
                new ClientMessages(set, file).Complete();
            file.DropRemarks();
            output.Write(Path.Combine(set.Name, file.Name), file.Text);
        }
    }
}
catch (SchemaException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}

output.RemoveOthers();
return 0;
