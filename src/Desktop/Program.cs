Console.WriteLine("Kestova Cricket");
