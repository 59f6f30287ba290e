using System;

namespace Vantro.OrvexPlatform.Models
{
    public class InstanceAccountModel
    {
        public InstanceAccountModel(string masterAccountId, string instanceAccountId, int instanceId, string name, DateTime created)
        {
            MasterAccountId = masterAccountId;
            InstanceAccountId = instanceAccountId;
            InstanceId = instanceId;
            Name = name;
            Created = created;
        }

        public string MasterAccountId { get; }
        public string InstanceAccountId { get; }
        public int InstanceId { get; }
        public string Name { get; }
        public DateTime Created { get; }
    }
}
