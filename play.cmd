@echo off
rem Starts the game. 'play --help' lists what it understands.
cd /d "%~dp0"
call tools\setup.cmd || exit /b 1
dotnet build src\Desktop\Desktop.csproj --nologo --verbosity quiet || exit /b 1
dotnet run --no-build --project src\Desktop\Desktop.csproj -- %*
