Console.WriteLine("Kestova art");
